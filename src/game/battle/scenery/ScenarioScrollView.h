#pragma once

#include "engine/assets/AssetKey.h"
#include "engine/math/Geometry.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/tasks/Task.h"

class BenchmarkManager;
class ParticleSystem;
class Scenario;
class Template;
class Transform;
template<class T>
class AssetHandle;

// Holds the scenery on show and scrolls it while the party walks: the backdrop pans, and the props slide past.
class ScenarioScrollView : public Component {
public:
	float scenarioSpeed = 2; // of the props, in world units per gameplay second
	Ref<ParticleSystem> fog;
	// While set, nothing scrolls.
	bool locked = false;

	void SetBenchmarkManager(BenchmarkManager* manager) { benchmarkManager = manager; }
	// The scenery that is on show already is kept. A load that is cancelled or fails leaves the old one standing, and
	// each call cancels the load of the one before.
	Task<> PresentNewArea(std::string scenarioId, AssetKey scenarioTemplateAddress, CancellationToken cancellation);
	const Ref<Scenario>& scenarioInstance() const { return scenarioInstance_; }
	// One step of the walk.
	void Move();
	void SwitchFog(bool on);
	void PreparePortal(bool enter);
	void HideChests();
	// Where the chest stands when it has arrived.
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
