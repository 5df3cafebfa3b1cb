#pragma once

#include "game/ui/popups/DetailsPopupView.h"

class AsyncImage;
class CharacterInformationView;
class IAsyncSpriteProvider;
class Label;
class NewCharacterHandler;
struct FirstLevelStats;

// A critter before the landscape that it lives in, with its main numbers.
class CharacterDetailsPopupView final : public DetailsPopupView {
public:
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
