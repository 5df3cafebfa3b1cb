/*
 * Exposes the parts of one parent panel by name and fills its row of ancestor images, where an
 * image and its container share the same index.
 */
#include "game/breeding/screens/BreedingParentView.h"

#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridView.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/Visibility.h"

namespace critters {

void BreedingParentView::List(Members& m) {
	m("characterContainer", characterContainer)("selectedCharacterCardView", selectedCharacterCardView);
	m("skillButtonGridView", skillButtonGridView)("parentImages", parentImages);
	m("parentImagesContainers", parentImagesContainers);
}

void BreedingParentView::SetParentImages(const std::vector<std::shared_ptr<IAsyncSpriteProvider>>& providers) {
	// Hiding all frames first clears those of the previous parent. With two providers and three
	// frames, the third stays hidden.
	SwitchMany(parentImagesContainers, false);
	for (std::size_t index = 0; index < providers.size(); ++index) {
		parentImagesContainers.at(index)->SetActive(true);
		parentImages.at(index)->SetProvider(providers[index]);
	}
}

} // namespace critters
