#pragma once

#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/RecyclingCell.h"

namespace critters {

// The square tile for an item, a critter or a reward: a picture on a coloured background with a coloured frame.
// Critters have an image of their own, which is larger than that for things.
class SimpleImageCell : public Component, public RecyclingCell {
public:
	void Setup(std::shared_ptr<IAsyncSpriteProvider> spriteProvider, const Color& frameColor, const Color& innerColor,
		bool isCharacterImage);
	// Shows the picture as a silhouette, for what the player has not discovered yet.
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

} // namespace critters
