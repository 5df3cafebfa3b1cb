#pragma once

#include "game/critters/Gender.h"
#include "game/critters/screens/cards/CardLayout.h"
#include "game/rules/Rarity.h"
#include "game/ui/widgets/IClickable.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace velmora {
class Label;
}

namespace critters {

class AsyncImage;
class BreedCharacterCardOverlay;
class LongPressEventTrigger;
class NewCharacterHandler;

// The tile that shows a critter in lists: its portrait in the colours of its rarity, and optional parts, which the
// layout flags select. The view does not follow changes of the critter; its controller does.
class CharacterCardView : public Component, public IClickable, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	// Null shows an empty frame. A new critter resets the lock.
	virtual void SetCharacter(Critter critter);
	const Critter& characterHandler() const { return characterHandler_; }
	AsyncImage& cardImage() const;

	CardLayout layout() const { return layout_; }
	void SetCardLayout(CardLayout layout);
	void SetRarity(Rarity rarity);
	void SetGender(Gender gender);
	// Ranks and levels start at 0: rank 0 is shown as one star.
	void SetRank(Rarity rarity, std::int32_t rank);
	void SetLevel(std::int32_t level, std::int32_t maxLevel);
	void SetLevel(std::int32_t level);
	bool isLocked() const { return isLocked_; }
	void SetLocked(bool locked);
	// With multipleLayout a check mark is shown, otherwise a selection frame.
	void SetSelected(bool selected, bool multipleLayout);
	void SetNotifications(bool pip, bool isNew);
	// Shows a countdown until the critter can breed again.
	void EnableBreedOverlay(TimeSpan totalTime);
	void HideFrame() { cardFrame->object().SetActive(false); }

	// A tap without listeners plays no sound.
	IEventBinder<Critter>& onClick() { return clicked; }
	void ResetOnClick() { clicked.Dispose(); }

	// Resets critter, listeners and overlay, so that the card can be reused.
	void Dispose() override;

	Ref<IClickable> Instantiate(Object& parent, bool worldPosStays) override;
	void SetActive(bool state) override { object().SetActive(state); }
	// If false, taps reach the object that contains the card.
	bool interactable() const override;
	void SetInteractable(bool interactable) override;
	// From now on taps do not raise onClick, until the card is disposed.
	void RemoveAllListeners() override;
	void SetOnClickCallback(std::function<void()> callback) override { tapped.Bind(std::move(callback)); }
	void Invoke() override { Click(); }
	Rectangle* rectangle() const override { return object().transform().rectangle(); }

	void List(Members& m) override;
	void OnCreated() override;

private:
	// The icon on the darkened card that is shown for a layout flag.
	struct StateIcon {
		CardLayout flag{};
		Sprite sprite;
		Color color;
		float scale = 1;

		void List(Members& m) { m("flag", flag)("sprite", sprite)("color", color)("scale", scale); }
	};

	void ShowStateIcon();
	void OnTap();
	void Click();

	Ref<AsyncImage> characterImage;
	Ref<Image> cardInside;
	Ref<Image> cardFrame;
	std::vector<Ref<Image>> portraitLights;
	Ref<Object> cardSelectionFrame;
	Ref<Label> cardLevel;
	Ref<Image> genderLayoutIcon;
	Sprite maleIcon;
	Sprite femaleIcon;
	Ref<Object> starsLayout;
	std::vector<Ref<Object>> starsIcons;
	Ref<Object> badge;
	Ref<Object> newBadge;
	Ref<Object> pipLayout;
	Ref<Object> evolutionLayout;
	Ref<Object> levelLayout;
	Ref<Object> newBadgeLayout;
	Ref<Object> genderLayout;
	Ref<Image> battleTag;
	Ref<LongPressEventTrigger> pressEventTrigger;
	Ref<Object> darkOverlay;
	Ref<Image> iconDrawer;
	std::vector<StateIcon> stateIcons; // the first entry whose flag is set is shown
	TemplateRef breedCharacterCardOverlay;
	CardLayout layout_ = CardLayout::BasicWithGender;

	Critter characterHandler_;
	Ref<BreedCharacterCardOverlay> activeBreedCharacterCardOverlay;
	bool isLocked_ = false;
	bool forwardsTaps = true;
	BindableEvent<Critter> clicked{true};
	BindableEvent<> tapped;
};

} // namespace critters
