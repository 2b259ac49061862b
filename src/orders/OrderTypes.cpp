#include "app/GameTypes.h"

#include "orders/board/OrderConfig.h"
#include "orders/board/OrderResourceBubble.h"
#include "orders/doubleincome/DoubleIncomeConfig.h"
#include "orders/employees/EmployeeActorBubble.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void RegisterOrderTypes(Types& types)
{
    types.Add<OrderConfig, OrderResourceBubble, DoubleIncomeConfig, EmployeeActorBubble>();
}

} // namespace AppLogic
