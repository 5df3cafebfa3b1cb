/*
 * Declares a popup view that does no lookups of its own: its controller passes the critter, the
 * background and the finished stats to Setup, which needs the references named in List to be set.
 */
#pragma once

#include "game/ui/popups/DetailsPopupView.h"

namespace velmora {
class Label;
}

namespace critters {

class AsyncImage;
class CharacterInformationView;
class IAsyncSpriteProvider;
class NewCharacterHandler;
struct FirstLevelStats;

// Shows a critter in front of its habitat, with its main stats.
class CharacterDetailsPopupView final : public DetailsPopupView {
public:
	// critter must not be null, as it is dereferenced. backgroundSpriteProvider is null when no
	// area is known for the critter.
	void Setup(const std::shared_ptr<NewCharacterHandler>& critter,
		std::shared_ptr<IAsyncSpriteProvider> backgroundSpriteProvider, const FirstLevelStats& stats);

	void List(Members& m) override;

private:
	Ref<AsyncImage> characterImage;
	Ref<AsyncImage> backgroundImage;
	Ref<CharacterInformationView> information;
	Ref<Label> maxLevelValueLabel;
	Ref<Label> powerLevelValueLabel;
	Ref<Label> hpLevelValueLabel;
	Ref<Label> atkLevelValueLabel;
	Ref<Label> defLevelValueLabel;
};

} // namespace critters
