#pragma once

#include "game/equipment/EquipmentSet.h"
#include "velmora/base/events/BindToken.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

#include <map>
#include <optional>

namespace velmora {
class Graphic;
class Group;
class Image;
class Label;
} // namespace velmora

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;
class UiButton;

// The set bonuses of a critter: a button, and the list that it opens. A new bonus flies into the list while the
// button's label flashes.
class SetEffectsView final : public Component {
public:
	// Fades to gold and back. Each direction takes the given time.
	static Tween Glow(Graphic& graphic, double seconds);

	void AddSetIconProvider(EquipmentSet::SetEffect setEffect, std::shared_ptr<IAsyncSpriteProvider> provider);
	// Takes the set of each equipped item, in slot order. A set that is complete twice fills two rows. Returns the
	// last row that was empty before.
	std::optional<std::size_t> EvaluateSetEffects(const std::vector<const EquipmentSet*>& wornPieces);
	void HideList();
	bool showsList() const;

	// Hides a row until Reveal or StopMotion.
	void Conceal(std::size_t row);
	void Reveal(std::size_t row, const Vector3& origin);
	// Ends all animations and shows their final state.
	void StopMotion();

	void List(Members& m) override;
	void OnCreated() override;
	void OnEnabled() override;
	void OnDisabled() override;

private:
	// When it is not animated, the background is at the centre of its parent.
	struct EffectRow {
		Ref<Image> background;
		Ref<AsyncImage> icon;
		Ref<Label> name;
		Ref<Label> value;

		void List(Members& m);
	};

	void OnPress(const Vector3& position);
	void ShowRow(const EffectRow& row, const EquipmentSet& set);
	void FlyIn(Object& row, const Vector3& origin);
	void FlashLabel();
	void EndFlash();

	std::vector<EffectRow> rows;
	Ref<Object> noSetEffectLabel;
	Ref<Group> setEffectTooltip;
	Ref<UiButton> setEffectButton;
	Ref<Label> setEffectLabelText;
	Ref<Image> setEffectLabelBg;

	std::map<EquipmentSet::SetEffect, std::shared_ptr<IAsyncSpriteProvider>> setIconProviders;
	std::optional<std::string> restingLabel; // the label's text; only set during a flash
	Token presses;
	Tween flight;
	Tween flash;
};

} // namespace critters
