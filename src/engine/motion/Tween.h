#pragma once

#include "engine/motion/Easing.h"
#include "engine/scene/Ref.h"
#include "engine/tasks/Task.h"

class TweenNode;

// What a tween moves. The start is read when the tween begins, after its delay; the end is fixed when it is built.
class Motion {
public:
	virtual ~Motion() = default;
	virtual void Begin() {}
	// 0 is the start, 1 the end; an easing may lead beyond both.
	virtual void Apply(double share) = 0;
};

// A motion under way, or a whole sequence of them. Letting go of it does not stop it. Tweens run in frame time and go
// on while their object is inactive; two tweens of one property both run, and the younger one writes last. A tween
// whose target is destroyed ends silently.
//
//     ScaleTo(card, 1, 0.3).SetEasing(Easing::OutBack).SetDelay(0.1).WhenCompleted([] { ... });
//
// Settings count until the tween begins, the time scale at any time.
class Tween {
public:
	Tween() = default;
	// The target is the component or object whose value moves; an empty one never goes.
	Tween(Ref<Entity> target, std::unique_ptr<Motion> motion, double seconds);

	Tween& SetEasing(Easing easing, double overshoot = 1.70158);
	Tween& SetEasing(const Curve& curve);
	Tween& SetDelay(double seconds);
	// -1 is endless. To and fro: every second round runs backwards.
	Tween& SetLoops(int count, bool toAndFro = false);
	Tween& SetTimeScale(double scale);
	// Keeps it after its end, to be played again or backwards.
	Tween& Keep();

	// For each, one function; a later call replaces it.
	Tween& WhenStarted(std::function<void()> function);
	Tween& WhenStepped(std::function<void()> function);
	Tween& WhenCompleted(std::function<void()> function);
	Tween& WhenKilled(std::function<void()> function);
	// Played backwards, it has reached its start.
	Tween& WhenRewound(std::function<void()> function);

	bool isActive() const;    // neither killed nor, unless kept, ended
	bool isPlaying() const;
	bool isComplete() const;
	double elapsed() const;

	// Jumps to the end; an endless one to the end of its present round. Callbacks inside a sequence do not run.
	void Complete();
	// Ends it where it stands, without the completion notice.
	void Kill();
	// Jumps to the end and is gone, even if it was to be kept or endless.
	void CompleteAndKill();
	void Pause();
	void Play();
	void PlayBackwards();
	// Back to the start, at once, and stopped there.
	void Rewind();
	void Restart();

	// Ends when the tween completes, as cancelled when it is killed. Cancelling the wait leaves the tween running,
	// unless it is to be killed along.
	Task<> Wait(CancellationToken token = {}, bool killAlong = false) const;

	friend bool operator==(const Tween&, const Tween&) = default;

protected:
	explicit Tween(std::shared_ptr<TweenNode> node) : node(std::move(node)) {}

	std::shared_ptr<TweenNode> node;

	friend class Sequence;
	friend class Tweens;
};

// Tweens that follow each other. It may be made empty and filled later in the same frame; left empty, it simply ends.
class Sequence : public Tween {
public:
	Sequence();

	// Starts when the longest step so far ends.
	Sequence& Append(const Tween& tween);
	// Starts with the tween appended last, whose delay does not count.
	Sequence& Join(const Tween& tween);
	Sequence& Insert(double time, const Tween& tween);
	Sequence& AppendPause(double seconds);
	Sequence& AppendCallback(std::function<void()> function);
	Sequence& InsertCallback(double time, std::function<void()> function);

	// Ends this one as CompleteAndKill does; an empty one takes its place.
	void CompleteAndReset();
};

// All tweens of the game.
class Tweens {
public:
	// Moves everything on by the present frame. Part of the frame's motion phase.
	static void Update();
	// For all tweens of one target.
	static void Complete(const Ref<Entity>& target);
	static void Kill(const Ref<Entity>& target);
	// Drops everything without a report, as a restart does.
	static void Clear();
	static std::size_t count();
};
