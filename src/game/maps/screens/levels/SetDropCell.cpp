/*
 * Shows the icon of an equipment set and derives its warning and error marks from the room left
 * for more pieces.
 */
#include "game/maps/screens/levels/SetDropCell.h"

namespace critters {

namespace {
constexpr std::int32_t WarningDistance = 5; // a warning is shown if only so many more items fit
}

void SetDropCell::List(Members& m) {
	m("icon", icon)("iconShadow", iconShadow)("background", background);
	m("warningIcon", warningIcon)("errorIcon", errorIcon)("button", button);
}

void SetDropCell::OnCreated() {
	button->clicked().Bind(this, [this] { pressed.Set(this); });
}

void SetDropCell::Setup(const SetDropCellData& cellData) {
	data_ = cellData;
	background->SetTint(data_.setEffectColor);
	icon->SetProvider(data_.setEffectIcon);
	iconShadow->SetProvider(data_.setEffectIcon);
	// With a maximum of 100, 96 pieces leave room for 4 and show the warning, while 100 pieces
	// leave 0 and show the error alone.
	const std::int32_t room = data_.maxSetPieces - data_.setPieces;
	warningIcon->SetActive(room > 0 && room <= WarningDistance);
	errorIcon->SetActive(room == 0);
}

} // namespace critters
