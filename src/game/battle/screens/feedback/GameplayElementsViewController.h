#pragma once

#include "game/battle/ConversationDictionary.h"
#include "game/battle/scene/IGameplayElementsProvider.h"
#include "game/icons/AddressableHandler.h"
#include "game/ui/controllers/DummyViewController.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/engine/scene/Template.h"

namespace velmora {
class Object;
class ObjectPool;
} // namespace velmora

namespace critters {

class CharacterPack;
class CharacterWalk;
class HealthBar;
class StatusConditionManager;

// Shows health bars and speech bubbles over the fighters. Both come from object pools, to which they return when their
// fighter is destroyed or their text has ended.
class GameplayElementsViewController final : public ViewController<DummyView>, public IGameplayElementsProvider {
public:
	explicit GameplayElementsViewController(ViewControllerContext& context);

	void ProvideHealthBar(CharacterWalk& characterWalk, bool isAlly, HealthBar* customHealthBar) override;
	void SetupConversation(CharacterPack& enemyParty) override;
	std::string viewAddress() const override { return "GameplayElementsView"; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Object& CreateHealthBar();
	Object& CreateBubble();
	Task<> Converse(std::vector<Ref<CharacterWalk>> speakers, CancellationToken cancellation);
	void Speak(CharacterWalk& speaker);

	const StatusConditionManager& statusConditionManager = Inject();
	const ConversationDictionary conversationDictionary;
	const std::shared_ptr<AddressableHandler<Template>> healthBarTemplate;
	const std::shared_ptr<AddressableHandler<Template>> bubbleTemplate;
	const std::shared_ptr<ObjectPool> healthBarPool;
	const std::shared_ptr<ObjectPool> conversationBubblePool;
	CancellationSource conversation;
};

} // namespace critters
