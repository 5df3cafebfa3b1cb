#include "game/save/Presence.h"

#include "game/save/LiveSave.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/ui/Input.h"

namespace critters {

namespace {

// In seconds.
constexpr double Absence = 60;    // without a touch
constexpr double Entrance = 60;   // for answers that are late
constexpr double Parting = 60;    // after an absence has begun, for the same
constexpr double Recognition = 4; // to see which game it is

double Now() { return Device::Current().uptime().totalSeconds(); }

// A press that is held is none: its release may be lost while the window is minimised.
bool IsTouched(const Input& input) { return !input.steps().empty() || !input.strokes().empty(); }

} // namespace

Presence::Presence(std::shared_ptr<LiveSave> live)
	: live(std::move(live)), lastArrival(Now()), lastFrame(lastArrival) {}

void Presence::Arrive() { ArriveAt(Now()); }

void Presence::ArriveAt(double time) {
	++arrivals_;
	lastArrival = time;
	lastTouch = Never;
	Become(State::Arriving);
}

void Presence::Leave() {
	const bool isEarly = state_ == State::Arriving;
	if (isUsedToTheGame()) Settle();
	Become(State::Away);
	// Nobody has seen which game goes on, so this one replaces none that was played.
	if (isEarly) lastTouch = Never;
}

void Presence::Settle() {
	if (state_ != State::Arriving) return;
	Become(isTouched() ? State::Playing : State::Away);
	if (isTouched()) live->Change();
}

void Presence::Watch(bool isGameKnown) {
	lastFrame = Now();
	if (lastFrame - lastArrival >= Entrance) Settle();
	if (state_ == State::Playing && lastFrame - lastTouch >= Absence) Become(State::Away);
	if (IsTouched(Input::Current())) Touch(isGameKnown);
	Become(state_); // a deletion and a new game count as play, whoever is there, but nothing after them
}

void Presence::Touch(bool isGameKnown) {
	// Soon after a start or a resume, the player has seen the game already, and only not touched it.
	const double seen = Now() - lastArrival < Entrance ? Recognition : 0;
	if (state_ == State::Away) isGameKnown ? Become(State::Playing) : ArriveAt(Now() - seen);
	lastTouch = Now();
}

bool Presence::isTouched() const { return lastTouch >= lastArrival; }

bool Presence::isUsedToTheGame() const { return isTouched() && lastFrame - lastArrival >= Recognition; }

MeetingMoment Presence::moment() const {
	if (state_ == State::Arriving) return isTouched() ? MeetingMoment::ComesIn : MeetingMoment::Opens;
	const bool hasJustLeft = state_ == State::Away && Now() - lastTouch < Absence + Parting;
	return hasJustLeft ? MeetingMoment::Leaves : MeetingMoment::InPassing;
}

void Presence::Become(State next) {
	state_ = next;
	live->SetPlayed(next == State::Playing, next == State::Arriving && isUsedToTheGame());
}

} // namespace critters
