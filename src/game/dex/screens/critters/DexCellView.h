/*
 * Declares a list row for a species that reports presses on its two reward buttons through a
 * single event. The row has to be laid out before a press can name its species, and laid out again
 * to show a changed state.
 */
#pragma once

#include "game/dex/screens/critters/DexEntryState.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {
class Label;
}

namespace critters {

class AsyncImage;
class IconCacheProvider;
class UiButton;
struct CharacterInformation;

// A species as a row of a list, with a reward button for each age.
class DexCellView final : public Component {
public:
	struct CollectPress {
		Vector3 position; // where the reward's animation starts
		std::string speciesId;
		CharacterAge age{};
	};

	void LayoutWithCharacterData(
		const CharacterInformation& species, const DexEntryState& state, IconCacheProvider& icons);
	// Takes true for the baby's gems and false for the adult's. The next layout shows them again
	// if the state it gets still has that reward waiting.
	void DisableGems(bool isBaby);
	IEventBinder<CollectPress>& onCollectReward() { return collectReward; }
	void UnbindEvents() { collectReward.Dispose(); }

	void List(Members& m) override;
	void OnCreated() override;

private:
	void CollectReward(CharacterAge age);

	Ref<AsyncImage> babyImage;
	Ref<AsyncImage> adultImage;
	Ref<Label> nameText;
	Ref<Object> darkPanel;
	Ref<Object> babyGems;
	Ref<Object> adultGems;
	Ref<UiButton> babyButton;
	Ref<UiButton> adultButton;
	// Empty until the first layout.
	std::string speciesId;
	BindableEvent<CollectPress> collectReward{true};
};

} // namespace critters
