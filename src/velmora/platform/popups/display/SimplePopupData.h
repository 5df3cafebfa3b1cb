#pragma once

#include "velmora/platform/popups/display/IPopupData.h"

namespace velmora::Popups {

// An announcement: a popup without products.
class SimplePopupData : public IPopupData {
public:
	using IPopupData::IPopupData;
	std::string category() const override { return Popup::PopupCategoryAnnouncements; }

protected:
	std::shared_ptr<IPopupController> MakeController(const PopupControllerContext& context) override;
};

} // namespace velmora::Popups
