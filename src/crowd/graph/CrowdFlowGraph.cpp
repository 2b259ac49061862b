#include "crowd/graph/CrowdFlowGraph.h"

#include "crowd/graph/CrowdFlowNode.h"

namespace AppLogic {

void CrowdFlowGraph::AfterLoad()
{
    for (CrowdFlowNode* node : All())
        node->Connect(*this);
}

} // namespace AppLogic
