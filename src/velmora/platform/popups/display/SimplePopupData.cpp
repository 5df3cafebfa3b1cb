#include "velmora/platform/popups/display/SimplePopupData.h"

#include "velmora/platform/popups/controllers/PopupController.h"

namespace velmora::Popups {

std::shared_ptr<IPopupController> SimplePopupData::MakeController(const PopupControllerContext& context) {
	return Make<PopupController>(SharedFrom(this), context);
}

} // namespace velmora::Popups
