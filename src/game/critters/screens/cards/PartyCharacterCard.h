#pragma once

#include "engine/motion/Tween.h"
#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/ui/widgets/UiButton.h"

class NewSkillHandler;
class ParticleSystem;
class Slider;
struct SkillPerformedEventArgs;

// One place in the party: locked, empty, or holding a critter's card with its health and experience. It shows how the
// critter fares in battle, and animates a change of critters.
class PartyCharacterCard final : public Component {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	Ref<UiButton> button;
	Ref<CharacterCardView> baseCard; // filled by a card controller
	Ref<Image> positionalFrame;
	Ref<Image> positionalFrameOutline;

	// Until then the place is locked.
	void SetAsPurchased();
	// Without handleEmptyLayout, the empty place is left to a shuffle.
	void SetCharacter(Critter critter, bool handleEmptyLayout = true);
	const Critter& character() const { return character_; }
	// Turns the present card away and the next one in. Call it before the base card gets its new critter.
	void Shuffle(const Critter& critter);

	void Select() { selectionBase->SetActive(true); }
	void DeSelect() { selectionBase->SetActive(false); }
	void SetLayout(CardLayout layout);
	void SetNotificationPip(bool shown) { notificationPip->SetActive(shown); }
	void SetEvolutionLayout(bool shown) { evolutionLayout->SetActive(shown); }
	void SetSellLayout(bool shown) { sellLayout->SetActive(shown); }
	void SetPositionalFrame(bool shown) { positionalFrameOutline->object().SetActive(shown); }
	void SetPositionalFrameOutline(const Color& color) { positionalFrameOutline->SetTint(color); }

	void UpdateMaxHp(float maximum);
	void UpdateHp(float current);
	void UpdateMaxXp(std::int64_t maximum);
	void UpdateXp(std::int64_t current);
	void ShowLevelUpParticle();
	// Twice for a multicast.
	void PresentSkillUsedTip(const NewSkillHandler& skill, const SkillPerformedEventArgs& args);

	// Where rewards for this critter fly to.
	Vector3 cardUIPosition() const { return cardCenter->transform().worldPosition(); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { shuffle.Kill(); }

private:
	bool isAtMaxLevel() const;
	void SetKnockedOut(bool knockedOut);
	void PrepareShuffle();

	Ref<CharacterCardView> removedCard;
	Ref<Object> cardCenter;
	Ref<Object> cardBase;
	Ref<Object> emptyBase;
	Ref<Object> disabledBase;
	Ref<Object> selectionBase;
	Ref<Object> notificationPip;
	Ref<Object> evolutionLayout;
	Ref<Object> sellLayout;
	Ref<Slider> healthSlider;
	Ref<Slider> xpSlider;
	Color xpBarColor;
	Color xpBarColorMax;
	Ref<Object> koOverlay;
	Look koMaterial = Look::Greyscale;
	Ref<ParticleSystem> levelUpParticle;
	Ref<ParticleSystem> xpParticle;
	TemplateRef skillUsedTipPrefab;
	Ref<Object> skillUsedTipHolder;

	Critter character_;
	bool purchased = false;
	bool xpParticleSkip = true;
	Vector2 restingPlace; // of both cards
	Tween shuffle;
};
