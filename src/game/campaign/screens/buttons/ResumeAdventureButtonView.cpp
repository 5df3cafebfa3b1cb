/*
 * Keeps the button inactive from its creation and fills in its label. SetStage changes only the
 * text, so the owner has to activate the object itself.
 */
#include "game/campaign/screens/buttons/ResumeAdventureButtonView.h"

#include "game/shell/menu/StageName.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void ResumeAdventureButtonView::List(Members& m) { m("button", button)("areaNameText", areaNameText); }

void ResumeAdventureButtonView::OnCreated() { object().SetActive(false); }

void ResumeAdventureButtonView::SetStage(const std::string& areaNameKey, std::int32_t levelIndex) {
	areaNameText->SetText(StageName(areaNameKey, levelIndex));
}

} // namespace critters
