#include "liveops/rank/RankBadge.h"

namespace AppLogic {

void RankBadge::Show(int rank)
{
    Rank1->SetActive(rank == 1);
    Rank2->SetActive(rank == 2);
    Rank3->SetActive(rank == 3);
    Rank4->SetActive(rank > 3);
}

} // namespace AppLogic
