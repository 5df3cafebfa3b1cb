/*
 * Moves the clips of each layer forward and writes their keyed values to a figure and to child
 * objects. A frame runs through Prepare, then for each layer Choose and CallEvents, and ends in
 * Pose. Parameter setters only raise a version, and a layer looks for another clip when that
 * version differs from the one it has seen. Events call operations in the middle of a frame, and
 * these may start clips or deactivate the animator, so the code checks for both after each call.
 */
#include "velmora/engine/motion/Animator.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/motion/Figure.h"
#include "velmora/engine/motion/Operations.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

#include <algorithm>

namespace velmora {

namespace {

// Blends the values of several layers into a figure's pose.
void Combine(float& pose, KeyedValue value, float keyed) {
	// Scales and alpha multiply, the face and light values take the greatest, and the rest add up:
	// ScaleX keyed as 2 and 0.5 by two layers contributes 1, X keyed as 3 and -1 contributes 2.
	switch (value) {
	case KeyedValue::ScaleX:
	case KeyedValue::ScaleY:
	case KeyedValue::Alpha: pose *= keyed; break;
	case KeyedValue::Flash:
	case KeyedValue::Rim:
	case KeyedValue::Eyes:
	case KeyedValue::Mouth:
	case KeyedValue::Brows: pose = std::max(pose, keyed); break;
	default: pose += keyed;
	}
}

void SetTransform(Object& object, KeyedValue value, float keyed) {
	Transform& transform = object.transform();
	Vector3 position = transform.position();
	Vector3 scale = transform.scale();
	switch (value) {
	case KeyedValue::X: position.x = keyed; break;
	case KeyedValue::Y: position.y = keyed; break;
	case KeyedValue::Z: position.z = keyed; break;
	case KeyedValue::ScaleX: scale.x = keyed; break;
	case KeyedValue::ScaleY: scale.y = keyed; break;
	case KeyedValue::Scale: scale = {keyed, keyed, keyed}; break;
	default: break;
	}
	transform.SetPosition(position);
	transform.SetScale(scale);
}

void SetAngle(Object& object, KeyedValue value, float keyed) {
	Vector3 angles = object.transform().angles();
	// Beyond 90 degrees about x, Euler angles read back in their equivalent form, with y and z off by 180.
	const auto isFlipped = [](float degrees) { return std::abs(std::remainder(degrees, 360.0f)) > 90; };
	// Without this, keying one angle would mix two forms. An AngleX of 100 reads back as 80, 180,
	// 180 and is restored here to 100, 0, 0 before the keyed angle replaces its own.
	if (isFlipped(angles.y) && isFlipped(angles.z)) angles = {180 - angles.x, angles.y - 180, angles.z - 180};
	(value == KeyedValue::AngleX ? angles.x : value == KeyedValue::AngleY ? angles.y : angles.z) = keyed;
	object.transform().SetAngles(angles);
}

void SetAlpha(const Object& object, float alpha) {
	// A group takes precedence over a graphic on the same object.
	if (auto* group = object.Find<Group>()) return group->SetAlpha(alpha);
	if (auto* graphic = object.Find<Graphic>()) graphic->SetAlpha(alpha);
}

void SetChannel(const Object& object, float Color::* channel, float keyed) {
	auto* graphic = object.Find<Graphic>();
	if (!graphic) return;
	// Changes one channel and writes the whole tint back, so the other channels and alpha survive.
	Color tint = graphic->tint();
	tint.*channel = keyed;
	graphic->SetTint(tint);
}

void SetFill(const Object& object, float amount) {
	if (auto* image = object.Find<Image>()) image->SetFillAmount(amount);
}

void SetLength(Object& object, void (Rectangle::*set)(float), float length) {
	if (Rectangle* rectangle = object.transform().rectangle()) (rectangle->*set)(length);
}

void Apply(Object& child, KeyedValue value, float keyed) {
	switch (value) {
	case KeyedValue::Active: return child.SetActive(keyed != 0);
	case KeyedValue::Alpha: return SetAlpha(child, keyed);
	case KeyedValue::Red: return SetChannel(child, &Color::red, keyed);
	case KeyedValue::Green: return SetChannel(child, &Color::green, keyed);
	case KeyedValue::Blue: return SetChannel(child, &Color::blue, keyed);
	case KeyedValue::Fill: return SetFill(child, keyed);
	case KeyedValue::Width: return SetLength(child, &Rectangle::SetWidth, keyed);
	case KeyedValue::Height: return SetLength(child, &Rectangle::SetHeight, keyed);
	case KeyedValue::AngleX:
	case KeyedValue::AngleY:
	case KeyedValue::Angle: return SetAngle(child, value, keyed);
	default: return SetTransform(child, value, keyed);
	}
}

std::function<void(float)> SetterOf(const Ref<Object>& child, KeyedValue value) {
	// The reference is tested at each call, since the binding can outlast the child.
	return [child, value](float keyed) {
		if (child) Apply(*child, value, keyed);
	};
}

} // namespace

void Animator::List(Members& m) { m("clips", book)("rate", rate_); }

void Animator::OnEnabled() { Join(this); }

// Layers keep their clip and time, so playback resumes where it stopped.
void Animator::OnDisabled() { Leave(*this); }

void Animator::SetClips(std::shared_ptr<const ClipBook> clips) {
	book = std::move(clips);
	// Prepare does nothing while layers exist, so they must go first. This also ends running clips
	// and puts the parameters back to the values in the new book.
	layers.clear();
	Prepare();
}

void Animator::Prepare() {
	// Called before each use, because the book can also be set through List, which does not
	// prepare anything.
	if (!layers.empty() || !book) return;
	layers.resize(static_cast<std::size_t>(book->layerCount));
	parameters.clear();
	for (const auto& parameter : book->parameters) parameters.push_back(parameter.value);
	// Bindings point at the tracks of the earlier book; once empty, they are built again by the
	// next Pose.
	bindings.clear();
}

int Animator::Parameter(std::string_view name) {
	Prepare();
	const int parameter = book ? book->FindParameter(name) : -1;
	if (parameter < 0) Log::Warning("The animator of " + object().name() + " has no parameter " + std::string(name));
	return parameter;
}

void Animator::SetFloat(std::string_view name, float value) {
	const int parameter = Parameter(name);
	// Setting the same value again leaves the version alone, so callers may do it every frame
	// without making the layers choose again.
	if (parameter < 0 || parameters[static_cast<std::size_t>(parameter)] == value) return;
	parameters[static_cast<std::size_t>(parameter)] = value;
	++parametersVersion;
}

void Animator::SetTrigger(std::string_view name) {
	const int parameter = Parameter(name);
	if (parameter < 0) return;
	parameters[static_cast<std::size_t>(parameter)] = 1;
	++parametersVersion;
}

void Animator::Play(std::string_view name, double share) {
	Prepare();
	const int clip = book ? book->FindClip(name) : -1;
	if (clip < 0) return Log::Warning("The animator of " + object().name() + " has no clip " + std::string(name));
	// Starts at once, whatever the conditions, the priority or a clip that stays, and restarts a
	// clip already playing.
	Begin(layers[static_cast<std::size_t>(book->clips[static_cast<std::size_t>(clip)].layer)], clip, share);
}

std::string_view Animator::playing() const {
	if (layers.empty() || layers[0].clip < 0) return {};
	return book->clips[static_cast<std::size_t>(layers[0].clip)].name;
}

void Animator::Begin(Layer& layer, int number, double share) {
	const Clip& clip = book->clips[static_cast<std::size_t>(number)];
	// Also clears isOver and rests. Marking the present version as seen lets a clip started by
	// Play run until a parameter changes or it ends. A share of 0.5 in a clip of 2 seconds starts
	// at 1.
	layer = {.clip = number, .time = share * clip.seconds, .parametersSeen = parametersVersion, .isFresh = true};
	// Skips events before the start but keeps one exactly at it: with events at 0.2, 0.5 and 0.8,
	// a start at 0.5 fires the second one first.
	const auto next = std::ranges::lower_bound(clip.events, layer.time, {}, &ClipEvent::time);
	layer.nextEvent = static_cast<std::size_t>(next - clip.events.begin());
	++begun;
}

// The layer's clip of highest priority whose condition holds, or -1.
int Animator::Wanted(const Layer& layer) const {
	// The layer's number comes from its address, so the reference must point into layers and not
	// to a copy.
	const auto index = static_cast<int>(&layer - layers.data());
	// The order in the book is the priority: the first match wins.
	for (std::size_t i = 0; i < book->clips.size(); ++i) {
		const Clip& clip = book->clips[i];
		if (clip.layer != index || clip.parameter < 0) continue;
		if (parameters[static_cast<std::size_t>(clip.parameter)] == clip.whenValue) return static_cast<int>(i);
	}
	return -1;
}

// Starts the clip that the parameters select. False when no clip was started.
bool Animator::Choose(Layer& layer) {
	if (layer.parametersSeen == parametersVersion) return false;
	layer.parametersSeen = parametersVersion;
	const Clip* present = layer.clip < 0 ? nullptr : &book->clips[static_cast<std::size_t>(layer.clip)];
	if (present && present->stays) return false;
	const int wanted = Wanted(layer);
	if (wanted < 0) {
		// A looping clip stops when its condition no longer holds.
		if (present && present->loops && present->parameter >= 0) layer.clip = -1;
		return false;
	}
	const Clip& clip = book->clips[static_cast<std::size_t>(wanted)];
	float& reason = parameters[static_cast<std::size_t>(clip.parameter)];
	const bool isTriggered = book->parameters[static_cast<std::size_t>(clip.parameter)].isTrigger;
	// A condition that still holds does not restart its clip, but a trigger does.
	if (wanted == layer.clip && !isTriggered) return false;
	// A clip that does not loop is interrupted only by one listed earlier. A refused trigger stays
	// set, so it can still start its clip when the present one ends.
	if (present && !present->loops && !layer.isOver && wanted > layer.clip) return false;
	// The reset does not raise the version, but layers advanced later already find the trigger at
	// 0.
	if (isTriggered) reason = 0;
	Begin(layer, wanted, clip.offsetParameter < 0 ? 0 : parameters[static_cast<std::size_t>(clip.offsetParameter)]);
	return true;
}

void Animator::Advance(double seconds) {
	Prepare();
	bool hasMoved = false;
	for (Layer& layer : layers) {
		hasMoved |= Advance(layer, seconds * rate_);
		// An event deactivated it, after the pose of that moment was written.
		if (!isActive()) return;
	}
	if (hasMoved) Pose();
}

// False when nothing moved.
bool Animator::Advance(Layer& layer, double seconds) {
	const int before = layer.clip;
	Choose(layer);
	// A loop that has just stopped still counts as movement, so that the figure is posed once
	// without it.
	if (layer.clip < 0) return before >= 0;
	if (layer.isOver) return false;
	// However long the frame took, a new clip first shows its starting pose; events at that very
	// time fire.
	if (layer.isFresh) seconds = 0;
	layer.isFresh = false;
	while (true) {
		const Clip& clip = book->clips[static_cast<std::size_t>(layer.clip)];
		const double until = std::min(layer.time + seconds, clip.seconds);
		// Keeps what is left beyond the clip's end for the next round. A looping clip of 1 second
		// at 0.9, advanced by 0.3, leaves 0.2 and ends up at 0.2.
		seconds -= until - layer.time;
		if (!CallEvents(layer, until)) {
			// A clip started by an event shows its first pose in this frame.
			layer.isFresh = false;
			return true;
		}
		if (until < clip.seconds) return true;
		if (clip.loops) {
			layer.time = 0;
			layer.nextEvent = 0;
			// With nothing left over, events at time 0 wait for the next frame.
			if (seconds <= 0) return true;
			continue;
		}
		layer.isOver = true;
		// The version starts at 1, so 0 makes Choose evaluate even though no parameter has
		// changed. A clip chosen here uses up the remaining time in the same frame; otherwise the
		// last pose stays.
		layer.parametersSeen = 0;
		if (!Choose(layer)) return true;
		layer.isFresh = false;
	}
}

// Advances to a time and fires the events on the way. False when one deactivated the animator or started another clip.
bool Animator::CallEvents(Layer& layer, double until) {
	const auto& events = book->clips[static_cast<std::size_t>(layer.clip)].events;
	while (layer.nextEvent < events.size() && events[layer.nextEvent].time <= until) {
		// Counts the event as done before calling it, so it does not fire again if the operation
		// pauses the animator.
		const ClipEvent& event = events[layer.nextEvent++];
		layer.time = event.time;
		// The operation finds the figure and children as they are at the event's time, not as the
		// last frame left them.
		Pose();
		const unsigned before = begun;
		if (!Operations::Call(object(), event.operation, event.number)) {
			Log::Warning("A clip of " + object().name() + " calls " + event.operation +
				", which neither it nor an ancestor offers");
		}
		// After either, the layer may hold another clip, so the remaining events and time of the
		// old one must not be applied.
		if (!isActive() || begun != before) return false;
	}
	layer.time = until;
	return true;
}

// Looks up the names once for all clips, so that Pose only follows pointers and setters. A track
// whose part or child is not found gets no binding and is skipped.
void Animator::Bind() {
	figure = object().FindInChildren<Figure>(true);
	figureVersion = figure ? figure->version() : 0;
	bindings.assign(book->clips.size(), {});
	for (std::size_t i = 0; i < bindings.size(); ++i) {
		for (const ClipTrack& track : book->clips[i].tracks) {
			if (track.isOfFigure) {
				float* pose = figure ? figure->Keyed(track.name, track.value) : nullptr;
				if (pose) bindings[i].push_back({&track, pose, {}});
			} else if (Object* child = object().FindNamed(track.name)) {
				bindings[i].push_back({&track, nullptr, SetterOf(child, track.value)});
			}
		}
	}
}

void Animator::Pose() {
	// Bindings hold pointers into the figure, so a new version of it, or its disappearance,
	// requires looking them up again.
	if (bindings.empty() || figureVersion != (figure ? figure->version() : 0)) Bind();
	// Combine builds on the value already there, so without this the offsets would add up from
	// frame to frame.
	if (figure) figure->Rest();
	for (Layer& layer : layers) {
		if (layer.clip < 0) continue;
		const auto time = static_cast<float>(layer.time);
		for (const Binding& binding : bindings[static_cast<std::size_t>(layer.clip)]) {
			const float keyed = binding.track->At(time);
			// A figure was just reset, so even a finished clip must write its pose again. Children
			// keep their values, and a finished clip leaves them free for others to change.
			if (binding.pose)
				Combine(*binding.pose, binding.track->value, keyed);
			else if (!layer.rests)
				binding.set(keyed);
		}
		// Set only after the last pose has been written to the children.
		layer.rests = layer.isOver;
	}
}

} // namespace velmora
