#include "game/ui/cells/SimpleImageCell.h"

void SimpleImageCell::Setup(std::shared_ptr<IAsyncSpriteProvider> spriteProvider, const Color& frameColor,
	const Color& innerColor, bool isCharacterImage) {
	(isCharacterImage ? characterImage : image)->SetProvider(std::move(spriteProvider));
	characterImage->object().SetActive(isCharacterImage);
	image->object().SetActive(!isCharacterImage);
	inner->SetTint(innerColor);
	frame->SetTint(frameColor);
}

// Pictures go back to their own colours, not to those of the frame: that is inked and tinted from the start.
void SimpleImageCell::SetHidden(bool maskOverrideState) {
	for (const auto& picture : {characterImage, image}) {
		picture->SetLook(maskOverrideState ? hiddenMaterial : Look::Normal);
		// The alpha belongs to the picture's fade.
		picture->SetTint((maskOverrideState ? hiddenColor : Color{1, 1, 1}).WithAlpha(picture->alpha()));
	}
}

void SimpleImageCell::List(Members& m) {
	m("characterImage", characterImage).Required()("image", image).Required();
	m("inner", inner).Required()("frame", frame).Required();
	m("hiddenMaterial", hiddenMaterial)("hiddenColor", hiddenColor);
}
