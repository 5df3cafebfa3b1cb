#pragma once

#include "velmora/engine/assets/AssetKey.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {
class ParticleSystem;
class Template;
class Transform;
template<class T>
class AssetHandle;
} // namespace velmora

namespace critters {

class BenchmarkManager;
class Scenario;

// Loads the scenery and scrolls it while the party walks: the background pans, and the props move past.
class ScenarioScrollView : public Component {
public:
	float scenarioSpeed = 2; // speed of the props, in world units per gameplay second
	Ref<ParticleSystem> fog;
	// Stops the scrolling.
	bool locked = false;

	void SetBenchmarkManager(BenchmarkManager* manager) { benchmarkManager = manager; }
	// Loads and shows a scenery, unless it is already shown. The old one stays if the load is cancelled or fails. A new
	// call cancels a load in progress.
	Task<> PresentNewArea(std::string scenarioId, AssetKey scenarioTemplateAddress, CancellationToken cancellation);
	const Ref<Scenario>& scenarioInstance() const { return scenarioInstance_; }
	// Scrolls by one simulation step.
	void Move();
	void SwitchFog(bool on);
	void PreparePortal(bool enter);
	void HideChests();
	// Where the chest stands when it has arrived at the party.
	Vector3 rewardPosition() const;
	Transform& chestTransform() const;

	void List(Members& m) override;
	void OnDestroyed() override;

private:
	void DestroyScenario();
	void InstantiateScenario(const Template& scenarioTemplate);
	void SetHorizontalPan(float pan);

	BenchmarkManager* benchmarkManager = nullptr;
	std::string presentedScenario = "none";
	float horizontalPan = 0;
	std::shared_ptr<AssetHandle<Template>> scenarioTemplateHandler;
	CancellationSource templateLoadTokenSource;
	Ref<Scenario> scenarioInstance_;
};

} // namespace critters
