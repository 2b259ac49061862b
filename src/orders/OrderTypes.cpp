#include "app/GameTypes.h"

#include "orders/board/OrderConfig.h"
#include "orders/board/OrderPage.h"
#include "orders/board/OrderPageCells.h"
#include "orders/board/OrderResourceBubble.h"
#include "orders/board/OrderResourceBubbleRootGroup.h"
#include "orders/board/RefreshOrderPopUpPage.h"
#include "orders/doubleincome/DoubleIncomeConfig.h"
#include "orders/doubleincome/DoubleIncomePage.h"
#include "orders/employees/EmployeeActorBubble.h"
#include "orders/employees/EmployeeActorController.h"
#include "orders/employees/EmployeeInfoPage.h"
#include "orders/employees/EmployeeUIConfig.h"
#include "orders/employees/GoodsUIContainer_Employee.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterOrderTypes(Types& types)
{
    types.Add<OrderConfig, OrderResourceBubble, OrderResourceBubbleRootGroup>();
    types.Add<OrderPage, OrderStorageCell, OrderCostCell, OrderSlotCell, RefreshOrderPopUpPage>();
    types.Add<DoubleIncomeConfig, DoubleIncomePage>();
    types.Add<EmployeeUIConfig, EmployeeActorController, EmployeeActorBubble>();
    types.Add<EmployeeCard, EmployeeInfoPage, GoodsUIContainer_Employee>();
}

} // namespace AppLogic
