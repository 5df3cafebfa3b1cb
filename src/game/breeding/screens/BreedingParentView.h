#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"

#include <memory>
#include <vector>

class AsyncImage;
class CharacterCardView;
class CharacterSkillButtonGridView;
class IAsyncSpriteProvider;

// One side of the nest: a parent's card, its skills, and the species that it can pass on.
class BreedingParentView final : public Component {
public:
	Ref<Object> characterContainer; // shown while a parent is chosen
	Ref<CharacterCardView> selectedCharacterCardView;
	Ref<CharacterSkillButtonGridView> skillButtonGridView;

	// There are as many frames as a species can have ancestors.
	void SetParentImages(const std::vector<std::shared_ptr<IAsyncSpriteProvider>>& providers);

	void List(Members& m) override;

private:
	std::vector<Ref<AsyncImage>> parentImages;
	std::vector<Ref<Object>> parentImagesContainers;
};
