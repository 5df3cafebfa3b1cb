#pragma once

#include "engine/motion/ClipBook.h"
#include "engine/motion/Moving.h"
#include "engine/scene/Component.h"

class Figure;

// Plays the clips of a book on its object: on the figure there or below, and on named children. Parameters say what it
// plays; single clips can be asked for and then give way to what the parameters say. Clips write only what they key,
// and nothing while they rest. Switched off or inactive, it stands still and later goes on from there.
class Animator : public Component, public IMoving {
public:
	// A parameter that the book lacks is logged and changes nothing.
	void SetFloat(std::string_view parameter, float value);
	void SetInteger(std::string_view parameter, std::int32_t value) { SetFloat(parameter, static_cast<float>(value)); }
	void SetBool(std::string_view parameter, bool value) { SetFloat(parameter, value ? 1 : 0); }
	// Used up by the clip that it starts.
	void SetTrigger(std::string_view parameter);

	// From its start, or from a share of its length: 1 shows the last pose. An unknown clip is logged and changes
	// nothing.
	void Play(std::string_view clip, double share = 0);
	// The clip of the lowest layer, empty before the first.
	std::string_view playing() const;

	// How fast its time goes.
	double rate() const { return rate_; }
	void SetRate(double rate) { rate_ = rate; }

	const std::shared_ptr<const ClipBook>& clips() const { return book; }
	void SetClips(std::shared_ptr<const ClipBook> clips);

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;
	void Advance(double seconds) override;

private:
	struct Layer {
		int clip = -1;
		double time = 0;
		std::size_t nextEvent = 0;
		unsigned parametersSeen = 0; // 0: they have to be asked anyway
		bool isFresh = false; // its first frame shows where it begins
		bool isOver = false;
		bool rests = false;   // its last pose was written
	};
	// A track and what it moves here.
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
	unsigned begun = 0; // how many clips began, to notice when an event starts one
};
