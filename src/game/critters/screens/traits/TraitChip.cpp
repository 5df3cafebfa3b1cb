/*
 * Shows a trait as a coloured chip, with its name or as a bare icon. SetTrait sets the icon and
 * the tint in both layouts, and the layout decides whether the name is visible and which sizes
 * apply.
 */
#include "game/critters/screens/traits/TraitChip.h"

#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {
constexpr Vector2 NamedChipSize{170, 64};
constexpr Vector2 NamedIconSize{40, 40};
constexpr Vector2 BareChipSize{64, 64};
constexpr Vector2 BareIconSize{52, 52};
constexpr Vector2 BareIconPosition{8, 0};
} // namespace

void TraitChip::List(Members& m) {
	m("traitBg", traitBg).Optional("traitName", traitName)("traitIcon", traitIcon)("updateSizes", updateSizes);
}

void TraitChip::SetTrait(Traits trait, TraitChipLayout layout, std::shared_ptr<IAsyncSpriteProvider> iconProvider) {
	const bool hasName = layout == TraitChipLayout::IconAndName;
	traitIcon->SetProvider(std::move(iconProvider));
	traitBg->SetTint(GetColor(trait));
	if (traitName) traitName->object().SetActive(hasName);
	// The label may be absent, and a hidden one keeps its old text.
	if (traitName && hasName) traitName->SetText(LocalizedTraitName(trait));
	// Without updateSizes, the chip and its icon keep their present sizes in either layout.
	if (updateSizes) Resize(hasName);
}

void TraitChip::Resize(bool hasName) {
	Rectangle& icon = *traitIcon->object().transform().rectangle();
	icon.SetSize(hasName ? NamedIconSize : BareIconSize);
	// Only the bare layout moves the icon; the named one leaves its position as it is.
	if (!hasName) icon.SetAnchoredPosition(BareIconPosition);
	traitBg->object().transform().rectangle()->SetSize(hasName ? NamedChipSize : BareChipSize);
}

} // namespace critters
