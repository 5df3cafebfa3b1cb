#pragma once

#include "game/campaign/AreaIndex.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/picture/WorldSprite.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

#include <optional>

namespace critters {

class NewCharacterHandler;

// Which props the scenery shows at the start.
ENUM(ScenarioType, Enemies, EnemiesWithCapture, Boss, PortalEntrance, PortalExit, Empty);

// The scenery of one area or dungeon: a background, and the props on the road: a chest and two portals.
class Scenario : public Component, public IDisposable {
public:
	ScenarioType scenarioType{};
	AreaIndex stage;
	Ref<Object> portalEnter;
	Ref<Object> portalExit;
	Ref<WorldSprite> chest;
	float chestScale = 0.12f;
	Sprite chestCampaign;
	Sprite chestCampaignOpen;
	Sprite chestFarm;
	Sprite chestFarmOpen;

	// Places the chest offsetX to the right of its initial position.
	void ShowChest(bool bossChest, float offsetX);
	void OpenChest(bool bossChest);
	void HideChest();
	bool IsChestActive() const { return scenarioType == ScenarioType::Boss; }
	const Vector3& chestStartingLocalPosition() const { return chestStart; }
	// The entry appears ahead of the party, the exit behind it.
	void ShowPortal(bool entry);
	// Moves the props to the left.
	void MoveProps(float distance);

	// A random number from 0 to 1, drawn at the first call.
	float RandomSeed();
	// Disposes the critter together with the scenery.
	std::shared_ptr<NewCharacterHandler> Register(std::shared_ptr<NewCharacterHandler> data);

	void Dispose() override { disposables.Dispose(); }
	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { Dispose(); }

private:
	Vector3 chestStart;
	Vector3 startingEntryPortalLocalPosition;
	Vector3 startingExitPortalLocalPosition;
	std::optional<float> randomSeed;
	Disposables disposables;
};

} // namespace critters
