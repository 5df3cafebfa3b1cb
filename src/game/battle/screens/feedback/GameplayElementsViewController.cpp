#include "game/battle/screens/feedback/GameplayElementsViewController.h"

#include "game/battle/feedback/HealthBar.h"
#include "game/battle/feedback/StatusConditionManager.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/screens/ConversationBubble.h"
#include "game/battle/simulation/GameplayStatic.h"
#include "game/critters/NewCharacterHandler.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/random/RandomChoice.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/assets/AssetKey.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ObjectPool.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double ConversationInterval = 3; // seconds of frame time between two attempts to start a conversation
constexpr float ConversationChance = 0.3f;
// Heights above the centre of the body, in world units.
constexpr float ConversationHeight = 0.8f;
constexpr float HealthBarHeight = 0.6f;
constexpr int MaxIdleObjects = 10000;

} // namespace

GameplayElementsViewController::GameplayElementsViewController(ViewControllerContext& context)
	: ViewController(context),
	  conversationDictionary(ConversationDictionary::Load()),
	  healthBarTemplate(Own(Make<AddressableHandler<Template>>(AssetKey("HealthBar")))),
	  bubbleTemplate(Own(Make<AddressableHandler<Template>>(AssetKey("ConversationBubble")))),
	  healthBarPool(Own(Make<ObjectPool>([this]() -> Object& { return CreateHealthBar(); }, MaxIdleObjects))),
	  conversationBubblePool(Own(Make<ObjectPool>([this]() -> Object& { return CreateBubble(); }, MaxIdleObjects))) {}

Task<> GameplayElementsViewController::OnLoadComplete(CancellationToken cancellation) {
	co_await WhenAll({healthBarTemplate->UntilIsLoaded(cancellation), bubbleTemplate->UntilIsLoaded(cancellation)});
	if (!healthBarTemplate->loadedAsset() || !bubbleTemplate->loadedAsset())
		throw InvalidOperationException("The templates of health bars and speech bubbles could not be loaded");
}

Object& GameplayElementsViewController::CreateHealthBar() {
	Object& made = healthBarTemplate->loadedAsset()->Instantiate(viewObject().get());
	// Keeps health bars behind speech bubbles.
	made.SetFirst();
	HealthBar& bar = *made.Find<HealthBar>();
	disposables.Add(bar.readyToRecycle.Bind(this, [this, &made] { healthBarPool->Release(made); }));
	bar.InjectIconProviders(statusConditionManager.statsIcons(), statusConditionManager.effectsIcons());
	return made;
}

Object& GameplayElementsViewController::CreateBubble() {
	Object& made = bubbleTemplate->loadedAsset()->Instantiate(viewObject().get());
	disposables.Add(made.Find<ConversationBubble>()->onSpeechComplete.Bind(
		this, [this, &made] { conversationBubblePool->Release(made); }));
	return made;
}

void GameplayElementsViewController::ProvideHealthBar(
	CharacterWalk& characterWalk, bool isAlly, HealthBar* customHealthBar) {
	HealthBar* bar = customHealthBar;
	if (!bar) {
		bar = healthBarPool->Get().Find<HealthBar>();
		bar->ResetBar();
	}
	characterWalk.healthBar = bar;
	bar->Setup(GameplayStatic::mainCameraInstance.get(), isAlly, characterWalk.characterHandler(),
		characterWalk.bodyCenter.get(), HealthBarHeight);
}

void GameplayElementsViewController::SetupConversation(CharacterPack& enemyParty) {
	Converse(enemyParty.NonNullCharacters(), conversation.Replace({disposeToken()})).Forget();
}

Task<> GameplayElementsViewController::Converse(
	std::vector<Ref<CharacterWalk>> speakers, CancellationToken cancellation) {
	while (true) {
		co_await Delay(ConversationInterval, cancellation);
		if (Random::Value() >= ConversationChance) continue;
		std::erase_if(speakers, [](const Ref<CharacterWalk>& speaker) { return !speaker || speaker->capturable(); });
		if (!speakers.empty()) Speak(*Choose(speakers));
	}
}

void GameplayElementsViewController::Speak(CharacterWalk& speaker) {
	const NewCharacterHandler& critter = *speaker.characterHandler();
	const std::string line = conversationDictionary.GetRandomLineForEnemy(critter.id());
	if (IsBlank(line)) return;
	conversationBubblePool->Get().Find<ConversationBubble>()->Setup(line, speaker, ConversationHeight);
}

} // namespace critters
