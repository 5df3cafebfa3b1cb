#pragma once

#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"

class VatMesh;

// Only a Cutout mesh dissolves.
ENUM(ShaderType, Opaque, Cutout, Transparent);

// Plays the vertex animation of the VatMesh on its object: it leads frame, tint and cutout along curves over the
// play's progress from 0 to 1. It starts by itself and runs in frame time.
class VatAnimator : public Component {
public:
	ShaderType shaderType{};
	Curve animationCurve{{0, 0}, {1, 1}}; // the frame, as a share of all
	Curve dissolveCurve;
	Gradient colorGradient;
	float animationSpeed = 1;
	float startDelay = 0; // seconds before each play
	bool loop = false;
	bool resetAnimationOnEnable = false; // else it starts once
	float frameCount = 24;
	float fps = 24;

	bool done() const { return done_; }
	void ResetAnimation();
	void Evaluate(float curveParameter);

	void List(Members& m) override;
	void OnCreated() override;
	void OnEnabled() override;
	void OnStarted() override;
	void OnUpdate() override;

private:
	Ref<VatMesh> mesh;
	double startTime = 0;
	bool done_ = false;
};
