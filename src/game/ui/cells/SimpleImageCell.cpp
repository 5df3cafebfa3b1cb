#include "game/ui/cells/SimpleImageCell.h"

namespace critters {

void SimpleImageCell::Setup(std::shared_ptr<IAsyncSpriteProvider> spriteProvider, const Color& frameColor,
	const Color& innerColor, bool isCharacterImage) {
	(isCharacterImage ? characterImage : image)->SetProvider(std::move(spriteProvider));
	characterImage->object().SetActive(isCharacterImage);
	image->object().SetActive(!isCharacterImage);
	inner->SetTint(innerColor);
	frame->SetTint(frameColor);
}

// When shown again, pictures get a plain white tint; frame colours belong to the frame alone.
void SimpleImageCell::SetHidden(bool maskOverrideState) {
	for (const auto& picture : {characterImage, image}) {
		picture->SetLook(maskOverrideState ? hiddenMaterial : Look::Normal);
		// AsyncImage animates the alpha, so it must be kept.
		picture->SetTint((maskOverrideState ? hiddenColor : Color{1, 1, 1}).WithAlpha(picture->alpha()));
	}
}

void SimpleImageCell::List(Members& m) {
	m("characterImage", characterImage).Required()("image", image).Required();
	m("inner", inner).Required()("frame", frame).Required();
	m("hiddenMaterial", hiddenMaterial)("hiddenColor", hiddenColor);
}

} // namespace critters
