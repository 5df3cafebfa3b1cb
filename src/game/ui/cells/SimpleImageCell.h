#pragma once

#include "engine/scene/Object.h"
#include "engine/ui/RecyclingCell.h"
#include "game/ui/widgets/AsyncImage.h"

// The square tile for an item, a critter or a reward: a picture on a coloured ground, in a coloured frame. Critters
// have a picture slot of their own, since they stand larger in the frame than things do.
class SimpleImageCell : public Component, public RecyclingCell {
public:
	void Setup(std::shared_ptr<IAsyncSpriteProvider> spriteProvider, const Color& frameColor, const Color& innerColor,
		bool isCharacterImage);
	// Shows only the picture's shape, for what the player has not discovered.
	void SetHidden(bool maskOverrideState);
	void HideFrame() { frame->object().SetActive(false); }

	std::string_view GetCellTypeIdentifier() const override { return "simple_image_cell"; }
	void List(Members& m) override;

private:
	Ref<AsyncImage> characterImage;
	Ref<AsyncImage> image;
	Ref<Image> inner;
	Ref<Image> frame;
	Look hiddenMaterial = Look::Silhouette;
	Color hiddenColor = Ink;
};
