/*
 * Loads a scenery template, replaces the scenery on screen with an instance of it, and scrolls it
 * step by step. PresentNewArea leaves the old instance in place until the new template is loaded
 * and checked. Move advances two things separately: the pan of the background strips and the
 * positions of the props. rewardPosition and chestTransform need a scenery to be present, while
 * the other calls on the props do nothing without one.
 */
#include "game/battle/scenery/ScenarioScrollView.h"

#include "game/analytics/BenchmarkManager.h"
#include "game/battle/scenery/Scenario.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/picture/SceneryStrip.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/Templates.h"

namespace critters {

namespace {

constexpr float PanSpeed = 2;
// From the scroll view to the centre of the road.
constexpr Vector3 RoadPosition{0, 0, 9};

} // namespace

void ScenarioScrollView::List(Members& m) { m("scenarioSpeed", scenarioSpeed)("fog", fog); }

void ScenarioScrollView::OnDestroyed() {
	// Cancels a load still waiting, which could otherwise resume on a destroyed view.
	templateLoadTokenSource.Cancel();
	if (scenarioTemplateHandler) scenarioTemplateHandler->Dispose();
}

// The arguments are taken by value, since they have to outlive the wait in the coroutine.
Task<> ScenarioScrollView::PresentNewArea(
	std::string scenarioId, AssetKey scenarioTemplateAddress, CancellationToken cancellation) {
	if (presentedScenario == scenarioId) {
		// Going back to the shown scenery while another one loads drops that load.
		templateLoadTokenSource.Cancel();
		HideChests();
		SwitchFog(false);
		co_return;
	}
	const CancellationToken loading = templateLoadTokenSource.Replace({cancellation});
	if (scenarioTemplateHandler) scenarioTemplateHandler->Dispose();
	if (benchmarkManager) benchmarkManager->SetGameplayArea(scenarioId);
	// The local handle stays this call's own, even if a later call replaces the member during the
	// wait.
	const auto handler = scenarioTemplateHandler = AssetHandle<Template>::Load(scenarioTemplateAddress);
	co_await handler->UntilIsLoaded(loading);
	if (!handler->asset() || !handler->asset()->root().Find<Scenario>())
		throw InvalidOperationException("There is no scenery at the address " + scenarioTemplateAddress.address);

	// Noted only after a successful load, so a failed one can be tried again.
	presentedScenario = std::move(scenarioId);
	SetHorizontalPan(0);
	DestroyScenario();
	InstantiateScenario(*handler->asset());
}

void ScenarioScrollView::DestroyScenario() {
	if (scenarioInstance_) scenarioInstance_->object().Destroy();
}

void ScenarioScrollView::InstantiateScenario(const Template& scenarioTemplate) {
	Object& scenery = scenarioTemplate.Instantiate(&object());
	scenery.transform().SetWorldPosition(object().transform().worldPosition() + RoadPosition);
	scenarioInstance_ = scenery.Find<Scenario>();
}

void ScenarioScrollView::SetHorizontalPan(float pan) {
	horizontalPan = pan;
	SceneryStrip::SetHorizontalPan(pan);
}

void ScenarioScrollView::Move() {
	if (locked) return;
	const float stepTime = GameplaySimulator::tickDeltaTime();
	SetHorizontalPan(horizontalPan + PanSpeed * stepTime);
	if (scenarioInstance_) scenarioInstance_->MoveProps(scenarioSpeed * stepTime);
}

void ScenarioScrollView::SwitchFog(bool on) {
	if (!on)
		fog->Stop();
	else if (!fog->isPlaying())
		fog->Play();
}

void ScenarioScrollView::PreparePortal(bool enter) {
	if (scenarioInstance_) scenarioInstance_->ShowPortal(enter);
}

void ScenarioScrollView::HideChests() {
	if (scenarioInstance_) scenarioInstance_->HideChest();
}

Vector3 ScenarioScrollView::rewardPosition() const {
	// Uses the noted start, so neither MoveProps nor an offset given to ShowChest changes the
	// result.
	return scenarioInstance_->object().transform().worldPosition() + scenarioInstance_->chestStartingLocalPosition();
}

Transform& ScenarioScrollView::chestTransform() const { return scenarioInstance_->chest->object().transform(); }

} // namespace critters
