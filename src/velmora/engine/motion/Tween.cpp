#include "velmora/engine/motion/Tween.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/Completion.h"

#include <algorithm>
#include <limits>

namespace velmora {

// The state of one tween or sequence. Its position runs from 0 to its delay plus all its loops, forwards or backwards.
class TweenNode : public std::enable_shared_from_this<TweenNode> {
public:
	enum class State { Playing, Paused, Ended, Killed };
	enum class Report { All, OwnOnly };

	struct Step {
		double start;
		std::shared_ptr<TweenNode> node;
	};

	// What moves: a motion, steps, or nothing but a callback.
	Ref<Entity> target;
	bool hasTarget = false;
	std::unique_ptr<Motion> motion;
	std::vector<Step> steps;
	bool isSequence = false;

	double length = 0;  // one round
	double delay = 0;
	double scale = 1;
	int loops = 1;
	bool toAndFro = false;
	bool kept = false;
	Easing easing = Easing::OutQuad;
	double overshoot = 1.70158;
	Curve curve;

	std::function<void()> started;
	std::function<void()> stepped;
	std::function<void()> completed;
	std::function<void()> killed;
	std::function<void()> rewound;
	std::vector<Completion<>> waits;

	State state = State::Playing;
	bool backwards = false;
	bool inSequence = false;
	bool begun = false;
	bool complete = false;
	double position = 0;
	std::int64_t madeIn = Clock().frame;
	// For Join: where the tween appended last starts.
	double lastAppended = 0;

	double total() const { return loops < 0 ? std::numeric_limits<double>::infinity() : delay + length * loops; }
	bool isGone() const { return state == State::Killed || (hasTarget && !target); }

	// A sequence is gone when all its targets are.
	bool AllGone() const {
		if (!isSequence) return isGone();
		if (state == State::Killed) return true;
		bool anyTarget = false;
		for (const auto& step : steps) {
			if (!step.node->isSequence && !step.node->hasTarget) continue;
			if (!step.node->AllGone()) return false;
			anyTarget = true;
		}
		return anyTarget;
	}

	void Call(const std::function<void()>& function, const char* what) const {
		if (!function) return;
		// The function may replace or drop itself.
		auto hold = function;
		Log::Guard(what, hold);
	}

	void Begin() {
		if (begun) return;
		begun = true;
		if (motion) motion->Begin();
	}

	double Eased(double share) const {
		return curve.isSet() ? curve.At(static_cast<float>(share)) : Ease(easing, share, overshoot);
	}

	// Moves to a position, which may lie behind the present one.
	void MoveTo(double to, Report report) {
		if (isGone()) return;
		auto hold = shared_from_this();
		const double from = position;
		const bool forwards = to >= from;
		to = std::clamp(to, 0.0, total());
		if (forwards && to < delay) {
			position = to;
			return;
		}
		if (!begun) {
			Begin();
			if (report == Report::All) Call(started, "A tween's start");
			if (isGone()) return;
		}
		if (isSequence)
			MoveSteps(std::max(from, delay) - delay, std::max(to, delay) - delay, forwards, report);
		else if (motion)
			motion->Apply(Eased(ShareAt(std::max(to, delay) - delay)));
		if (state == State::Killed) return;
		position = to;
		if (report == Report::All) Call(stepped, "A tween's step");
		if (state == State::Killed) return;
		if (forwards && to >= total()) {
			if (!std::exchange(complete, true) && report == Report::All) Call(completed, "A tween's completion");
		} else {
			complete = false;
		}
	}

	// Where the present round stands, from 0 to 1.
	double ShareAt(double time) const {
		if (length <= 0) return toAndFro && loops > 0 && loops % 2 == 0 ? 0 : 1;
		double round = std::floor(time / length);
		double share = time / length - round;
		// The end of a round belongs to it, not to the next one.
		if (share == 0 && round > 0) {
			--round;
			share = 1;
		}
		if (loops > 0 && round >= loops) share = 1;
		return toAndFro && std::fmod(round, 2) == 1 ? 1 - share : share;
	}

	void MoveSteps(double from, double to, bool forwards, Report report) {
		if (length <= 0) return RunRound(0, 0, report);
		double round = forwards ? std::floor(from / length) : std::ceil(from / length) - 1;
		if (forwards && loops > 0) round = std::min(round, loops - 1.0);
		// Round by round, so that each runs all its steps. They are counted: rounding errors can put the end of a
		// round, divided by its length, back into that round.
		for (round = std::max(round, 0.0);; round += forwards ? 1 : -1) {
			const double start = round * length;
			const bool isLast = forwards ? loops > 0 && round >= loops - 1.0 : round <= 0;
			const double end = isLast ? to : forwards ? std::min(to, start + length) : std::max(to, start);
			const bool mirrored = toAndFro && std::fmod(round, 2) == 1;
			const double a = from - start;
			const double b = end - start;
			if (mirrored)
				RunRound(length - a, length - b, report);
			else
				RunRound(a, b, report);
			if (isGone()) return;
			const bool done = forwards ? end >= to : end <= to;
			if (done) return;
			// The next round of a restarting sequence begins with everything at its start again.
			if (!toAndFro) RunRound(forwards ? length : 0, forwards ? 0 : length, Report::OwnOnly);
			from = end;
		}
	}

	// Within one round. Steps begin and end in their order in time, also when a long frame passes many of them.
	void RunRound(double from, double to, Report report) {
		if (to < from) {
			for (std::size_t i = steps.size(); i-- > 0;) {
				if (steps[i].start < from || steps[i].node->begun)
					steps[i].node->MoveBack(std::max(0.0, to - steps[i].start));
			}
			return;
		}
		double at = from;
		while (true) {
			double next = to;
			for (const auto& step : steps) {
				for (double edge : {step.start, step.start + step.node->total()}) {
					if (edge > at && edge < next) next = edge;
				}
			}
			for (std::size_t i = 0; i < steps.size(); ++i) {
				const auto step = steps[i];
				if (step.start > next || step.node->complete) continue;
				step.node->MoveTo(next - step.start, report);
				if (isGone()) return;
			}
			at = next;
			if (at >= to) return;
		}
	}

	void MoveBack(double to) {
		if (!begun || to > position) return;
		MoveTo(to, Report::OwnOnly);
		complete = false;
		if (to <= 0) position = 0;
	}

	void End(State how) {
		if (state == State::Ended || state == State::Killed) return;
		state = how;
		if (how == State::Killed) Call(killed, "A killed tween's notice");
		for (const auto& wait : std::exchange(waits, {})) {
			if (how == State::Killed)
				wait.TryCancel();
			else
				wait.TrySet();
		}
	}

	// Kills it without callbacks.
	void Vanish() {
		killed = nullptr;
		End(State::Killed);
	}

	// Ends everything in it that moves this target.
	void KillFor(const Ref<Entity>& gone) {
		if (hasTarget && target == gone) return End(State::Killed);
		for (const auto& step : std::vector(steps)) step.node->KillFor(gone);
	}
};

namespace {

// The tweens under way and those that pause, oldest first. A restart drops them.
std::vector<std::shared_ptr<TweenNode>> running;

void Enter(const std::shared_ptr<TweenNode>& node) {
	if (std::find(running.begin(), running.end(), node) == running.end()) running.push_back(node);
}

void Reached(TweenNode& node) {
	if (node.backwards ? node.position > 0 : !node.complete) return;
	if (node.backwards) {
		node.state = TweenNode::State::Paused;
		node.Call(node.rewound, "A rewound tween's notice");
		if (!node.kept) node.End(TweenNode::State::Ended);
		return;
	}
	// The completion callback may have restarted it.
	if (node.state != TweenNode::State::Playing || !node.complete) return;
	if (!node.kept) return node.End(TweenNode::State::Ended);
	node.state = TweenNode::State::Paused;
	for (const auto& wait : std::exchange(node.waits, {})) wait.TrySet();
}

void Advance(TweenNode& node) {
	if (node.AllGone()) return node.Vanish();
	if (node.state != TweenNode::State::Playing) return;
	// No time passes in the frame in which a tween is created, and an empty sequence may still be filled in it.
	const bool isNew = node.madeIn == Clock().frame;
	if (isNew && node.isSequence && node.steps.empty()) return;
	const double passed = isNew ? 0 : Clock().frameTime * node.scale;
	node.MoveTo(node.position + (node.backwards ? -passed : passed), TweenNode::Report::All);
	Reached(node);
}

// A paused tween can be resumed only while somebody holds a handle.
bool HasEnded(const std::shared_ptr<TweenNode>& node) {
	if (node->state == TweenNode::State::Paused) return node.use_count() == 1;
	return node->state != TweenNode::State::Playing;
}

double ToEnd(const TweenNode& node) {
	if (node.loops >= 0) return node.total();
	const double rounds = std::floor(std::max(0.0, node.position - node.delay) / node.length) + 1;
	return node.delay + rounds * node.length;
}

}  // namespace

Tween::Tween(Ref<Entity> target, std::unique_ptr<Motion> motion, double seconds) : node(std::make_shared<TweenNode>()) {
	// An already destroyed target still counts as a target, so that the tween never touches it.
	node->hasTarget = target != Ref<Entity>();
	node->target = target;
	node->motion = std::move(motion);
	node->length = std::max(0.0, seconds);
	Enter(node);
}

Tween& Tween::SetEasing(Easing easing, double overshoot) {
	node->easing = easing;
	node->overshoot = overshoot;
	return *this;
}

Tween& Tween::SetEasing(const Curve& curve) {
	node->curve = curve;
	return *this;
}

Tween& Tween::SetDelay(double seconds) {
	node->delay = std::max(0.0, seconds);
	return *this;
}

Tween& Tween::SetLoops(int count, bool toAndFro) {
	if (count < 0 && node->inSequence) throw ArgumentException("Only the outermost tween may be endless");
	// An endless tween of no length would never let a frame end.
	node->loops = count < 0 && node->length <= 0 && !node->isSequence ? 1 : count < 0 ? -1 : std::max(1, count);
	node->toAndFro = toAndFro;
	return *this;
}

Tween& Tween::SetTimeScale(double scale) {
	node->scale = std::max(0.0, scale);
	return *this;
}

Tween& Tween::Keep() {
	node->kept = true;
	return *this;
}

Tween& Tween::WhenStarted(std::function<void()> function) {
	node->started = std::move(function);
	return *this;
}

Tween& Tween::WhenStepped(std::function<void()> function) {
	node->stepped = std::move(function);
	return *this;
}

Tween& Tween::WhenCompleted(std::function<void()> function) {
	node->completed = std::move(function);
	return *this;
}

Tween& Tween::WhenKilled(std::function<void()> function) {
	node->killed = std::move(function);
	return *this;
}

Tween& Tween::WhenRewound(std::function<void()> function) {
	node->rewound = std::move(function);
	return *this;
}

bool Tween::isActive() const {
	return node && (node->state == TweenNode::State::Playing || node->state == TweenNode::State::Paused) &&
		!node->AllGone();
}

bool Tween::isPlaying() const { return isActive() && node->state == TweenNode::State::Playing; }

bool Tween::isComplete() const { return node && node->complete; }

double Tween::elapsed() const { return node ? std::max(0.0, node->position - node->delay) : 0; }

void Tween::Complete() {
	if (!isActive() || node->complete) return;
	auto hold = node;
	if (node->isSequence && node->loops < 0 && node->length <= 0) return Kill();
	node->backwards = false;
	const double end = ToEnd(*node);
	// The callbacks inside a sequence are skipped; those of the tween itself run.
	if (node->isSequence) {
		node->MoveTo(end, TweenNode::Report::OwnOnly);
		node->Call(node->stepped, "A tween's step");
		if (node->state != TweenNode::State::Killed) node->Call(node->completed, "A tween's completion");
	} else {
		node->MoveTo(end, TweenNode::Report::All);
		if (node->loops < 0 && node->state != TweenNode::State::Killed) {
			node->Call(node->completed, "A tween's completion");
		}
	}
	if (node->state == TweenNode::State::Killed) return;
	if (!node->kept) return node->End(TweenNode::State::Ended);
	node->state = TweenNode::State::Paused;
}

void Tween::Kill() {
	if (node) std::shared_ptr(node)->End(TweenNode::State::Killed);
}

void Tween::CompleteAndKill() {
	Complete();
	Kill();
}

void Tween::Pause() {
	if (isPlaying()) node->state = TweenNode::State::Paused;
}

void Tween::Play() {
	if (!isActive()) return;
	node->backwards = false;
	if (node->complete) return;
	node->state = TweenNode::State::Playing;
	Enter(node);
}

void Tween::PlayBackwards() {
	if (!isActive()) return;
	node->backwards = true;
	node->state = TweenNode::State::Playing;
	Enter(node);
}

void Tween::Rewind() {
	if (!isActive()) return;
	node->MoveTo(0, TweenNode::Report::OwnOnly);
	node->position = 0;
	node->complete = false;
	node->state = TweenNode::State::Paused;
}

void Tween::Restart() {
	Rewind();
	Play();
}

Task<> Tween::Wait(CancellationToken token, bool killAlong) const {
	return [](std::shared_ptr<TweenNode> node, CancellationToken token, bool killAlong) -> Task<> {
		if (!node || node->state == TweenNode::State::Ended || node->complete) co_return;
		if (node->isGone()) throw Cancelled();
		Completion<> ended;
		node->waits.push_back(ended);
		bool cancelled = false;
		try {
			co_await ended.Wait(token);
		} catch (const Cancelled&) {
			cancelled = true;
		}
		if (!cancelled) co_return;
		if (killAlong) node->End(TweenNode::State::Killed);
		throw Cancelled();
	}(node, std::move(token), killAlong);
}

Sequence::Sequence() : Tween(std::make_shared<TweenNode>()) {
	node->isSequence = true;
	node->easing = Easing::Linear;
	Enter(node);
}

Sequence& Sequence::Insert(double time, const Tween& tween) {
	if (!tween.node) return *this;
	if (tween.node->loops < 0) throw ArgumentException("Only the outermost tween may be endless");
	// From now on the sequence moves it.
	std::erase(running, tween.node);
	tween.node->inSequence = true;
	node->steps.push_back({time, tween.node});
	node->length = std::max(node->length, time + tween.node->total());
	return *this;
}

Sequence& Sequence::Append(const Tween& tween) {
	node->lastAppended = node->length;
	return Insert(node->length, tween);
}

Sequence& Sequence::Join(const Tween& tween) { return Insert(node->lastAppended, tween); }

Sequence& Sequence::AppendPause(double seconds) {
	node->length += std::max(0.0, seconds);
	return *this;
}

Sequence& Sequence::AppendCallback(std::function<void()> function) {
	return InsertCallback(node->length, std::move(function));
}

Sequence& Sequence::InsertCallback(double time, std::function<void()> function) {
	Tween callback(nullptr, nullptr, 0);
	callback.WhenCompleted(std::move(function));
	return Insert(time, callback);
}

void Sequence::CompleteAndReset() {
	CompleteAndKill();
	*this = Sequence();
}

void Tweens::Update() {
	// Tweens made meanwhile have their turn in the next frame.
	const std::size_t count = running.size();
	for (std::size_t i = 0; i < std::min(count, running.size()); ++i) {
		const auto node = running[i];
		Advance(*node);
	}
	std::erase_if(running, &HasEnded);
}

void Tweens::Complete(const Ref<Entity>& target) {
	for (const auto& node : std::vector(running)) {
		if (node->hasTarget && node->target == target) Tween(node).Complete();
	}
}

void Tweens::Kill(const Ref<Entity>& target) {
	for (const auto& node : std::vector(running)) node->KillFor(target);
}

void Tweens::Clear() {
	for (const auto& node : std::exchange(running, {})) node->Vanish();
}

std::size_t Tweens::count() { return running.size(); }

} // namespace velmora
