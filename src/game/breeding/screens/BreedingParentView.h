#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

#include <memory>
#include <vector>

namespace critters {

class AsyncImage;
class CharacterCardView;
class CharacterSkillButtonGridView;
class IAsyncSpriteProvider;

// One side of the breeding screen: the selected parent's card, its skills, and the ancestor species that it can pass
// on.
class BreedingParentView final : public Component {
public:
	Ref<Object> characterContainer; // shown while a parent is chosen
	Ref<CharacterCardView> selectedCharacterCardView;
	Ref<CharacterSkillButtonGridView> skillButtonGridView;

	// The view has one frame for each ancestor that a species can have.
	void SetParentImages(const std::vector<std::shared_ptr<IAsyncSpriteProvider>>& providers);

	void List(Members& m) override;

private:
	std::vector<Ref<AsyncImage>> parentImages;
	std::vector<Ref<Object>> parentImagesContainers;
};

} // namespace critters
