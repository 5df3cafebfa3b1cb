#pragma once

#include "velmora/engine/motion/ClipBook.h"
#include "velmora/engine/motion/Moving.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {

class Figure;

// Plays the keyframe animations of a ClipBook on its object: on the Figure there or below, and on named children. It is
// a small state machine: parameters select the clip, and a clip started by Play yields to them when it ends. Clips
// write only the values that they key, and nothing once finished. While disabled or inactive it is paused.
class Animator : public Component, public IMoving {
public:
	// An unknown parameter is logged and ignored.
	void SetFloat(std::string_view parameter, float value);
	void SetInteger(std::string_view parameter, std::int32_t value) { SetFloat(parameter, static_cast<float>(value)); }
	void SetBool(std::string_view parameter, bool value) { SetFloat(parameter, value ? 1 : 0); }
	// A trigger is reset by the clip that it starts.
	void SetTrigger(std::string_view parameter);

	// Starts at a normalized time: 0 is the beginning, 1 the last pose. An unknown clip is logged and ignored.
	void Play(std::string_view clip, double share = 0);
	// The clip of the lowest layer, empty before the first.
	std::string_view playing() const;

	// The playback speed.
	double rate() const { return rate_; }
	void SetRate(double rate) { rate_ = rate; }

	const std::shared_ptr<const ClipBook>& clips() const { return book; }
	void SetClips(std::shared_ptr<const ClipBook> clips);

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;
	void Advance(double seconds) override;

private:
	// The playback state of one animation layer.
	struct Layer {
		int clip = -1;
		double time = 0;
		std::size_t nextEvent = 0;
		unsigned parametersSeen = 0; // version last evaluated; 0 forces an evaluation
		bool isFresh = false; // time does not advance in its first frame
		bool isOver = false;
		bool rests = false; // its last pose was written
	};
	// A track, resolved to the value that it animates on this object.
	struct Binding {
		const ClipTrack* track;
		float* pose;
		std::function<void(float)> set;
	};

	int Parameter(std::string_view name);
	void Prepare();
	void Bind();
	void Begin(Layer& layer, int clip, double share);
	int Wanted(const Layer& layer) const;
	bool Choose(Layer& layer);
	bool Advance(Layer& layer, double seconds);
	bool CallEvents(Layer& layer, double until);
	void Pose();

	std::shared_ptr<const ClipBook> book;
	double rate_ = 1;

	std::vector<float> parameters; // as the book lists them
	unsigned parametersVersion = 1;
	std::vector<Layer> layers;
	std::vector<std::vector<Binding>> bindings; // by clip
	Ref<Figure> figure;
	unsigned figureVersion = 0;
	unsigned begun = 0; // counts started clips, to detect one started by an event
};

} // namespace velmora
