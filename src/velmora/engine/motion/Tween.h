#pragma once

#include "velmora/engine/motion/Easing.h"
#include "velmora/engine/scene/Ref.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {

class TweenNode;

// The property that a tween animates. The start value is read when the tween begins, after its delay; the end value is
// fixed at construction.
class Motion {
public:
	virtual ~Motion() = default;
	virtual void Begin() {}
	// 0 is the start, 1 the end; an easing may lead beyond both.
	virtual void Apply(double share) = 0;
};

// A handle to a running tween or sequence. Dropping the handle does not stop it. Tweens run in frame time and continue
// while their object is inactive; two tweens of one property both run, and the newer one writes last. A tween whose
// target is destroyed ends without callbacks.
//
//     ScaleTo(card, 1, 0.3).SetEasing(Easing::OutBack).SetDelay(0.1).WhenCompleted([] { ... });
//
// Set options before the tween begins; the time scale may change at any time.
class Tween {
public:
	Tween() = default;
	// The target is the component or object being animated. With an empty target, no destruction ends the tween.
	Tween(Ref<Entity> target, std::unique_ptr<Motion> motion, double seconds);

	Tween& SetEasing(Easing easing, double overshoot = 1.70158);
	Tween& SetEasing(const Curve& curve);
	Tween& SetDelay(double seconds);
	// -1 loops forever. With toAndFro (yoyo), every second loop runs backwards.
	Tween& SetLoops(int count, bool toAndFro = false);
	Tween& SetTimeScale(double scale);
	// Keeps it alive after completion, to be replayed or reversed.
	Tween& Keep();

	// Each holds one callback; a later call replaces it.
	Tween& WhenStarted(std::function<void()> function);
	Tween& WhenStepped(std::function<void()> function);
	Tween& WhenCompleted(std::function<void()> function);
	Tween& WhenKilled(std::function<void()> function);
	// Called when it reaches its start while playing backwards.
	Tween& WhenRewound(std::function<void()> function);

	bool isActive() const;    // neither killed nor, unless kept, ended
	bool isPlaying() const;
	bool isComplete() const;
	double elapsed() const;

	// Jumps to the end; an endless one to the end of its current loop. Callbacks inside a sequence do not run.
	void Complete();
	// Stops it where it is, without the completion callback.
	void Kill();
	// Jumps to the end and kills it, even if it is kept or endless.
	void CompleteAndKill();
	void Pause();
	void Play();
	void PlayBackwards();
	// Back to the start, at once, and stopped there.
	void Rewind();
	void Restart();

	// Completes when the tween does, and throws Cancelled when the tween is killed. Cancelling the wait leaves the
	// tween running, unless killAlong is set.
	Task<> Wait(CancellationToken token = {}, bool killAlong = false) const;

	friend bool operator==(const Tween&, const Tween&) = default;

protected:
	explicit Tween(std::shared_ptr<TweenNode> node) : node(std::move(node)) {}

	std::shared_ptr<TweenNode> node;

	friend class Sequence;
	friend class Tweens;
};

// A timeline of tweens, pauses and callbacks. It may be created empty and filled later in the same frame; left empty,
// it simply ends.
class Sequence : public Tween {
public:
	Sequence();

	// Starts when the longest step so far ends.
	Sequence& Append(const Tween& tween);
	// Runs in parallel with the tween appended last, from where that one's delay begins.
	Sequence& Join(const Tween& tween);
	Sequence& Insert(double time, const Tween& tween);
	Sequence& AppendPause(double seconds);
	Sequence& AppendCallback(std::function<void()> function);
	Sequence& InsertCallback(double time, std::function<void()> function);

	// Ends this one as CompleteAndKill does; an empty one takes its place.
	void CompleteAndReset();
};

// The registry of all running tweens.
class Tweens {
public:
	// Advances all tweens by the frame time. Part of the frame's motion phase.
	static void Update();
	// For all tweens of one target.
	static void Complete(const Ref<Entity>& target);
	static void Kill(const Ref<Entity>& target);
	// Drops all tweens without callbacks, as a restart does.
	static void Clear();
	static std::size_t count();
};

} // namespace velmora
