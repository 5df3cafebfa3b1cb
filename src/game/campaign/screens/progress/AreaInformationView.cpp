/*
 * Writes the stage name and the difficulty into two labels. The two updates depend on their order,
 * because the first one hides the difficulty.
 */
#include "game/campaign/screens/progress/AreaInformationView.h"

#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/shell/menu/StageName.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void AreaInformationView::List(Members& m) {
	m("areaNameText", areaNameText)("difficultyNameText", difficultyNameText).Optional("equipmentCard", equipmentCard);
}

// Turns the difficulty label off, so a caller that wants it visible must call UpdateDifficulty
// afterwards.
void AreaInformationView::UpdateArea(const std::string& areaNameKey, std::int32_t levelIndex) {
	areaNameText->SetText(StageName(areaNameKey, levelIndex));
	difficultyNameText->object().SetActive(false);
}

// The text is set even when the label stays hidden.
void AreaInformationView::UpdateDifficulty(const std::string& difficultyNameKey, bool show) {
	Localizer::ApplyLocalization(difficultyNameText, difficultyNameKey);
	difficultyNameText->object().SetActive(show);
}

} // namespace critters
