#include "game/battle/screens/hud/SettingsButtonView.h"

#include "base/records/Members.h"
#include "engine/scene/Object.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

void SettingsButtonView::List(Members& m) { m("badge", badge)("button", button); }

void SettingsButtonView::SetBadgeActive(bool active) { badge->SetActive(active); }

} // namespace critters
