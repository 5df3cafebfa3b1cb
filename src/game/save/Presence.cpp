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
	if (state_ == State::GoneAtOnce) return; // a minimised game ends
	const bool isEarly = state_ == State::Arriving;
	if (isEarly && !isUsedToTheGame()) return Become(State::GoneAtOnce);
	Settle();
	Become(State::Away);
	if (isEarly) lastTouch = Never; // it was open which game goes on, so this one replaces none that was played
}

void Presence::Settle() {
	if (state_ != State::Arriving && state_ != State::GoneAtOnce) return;
	live->SetPlayed(isTouched());
	if (isTouched()) live->Change();
	Become(state_ == State::Arriving && isTouched() ? State::Playing : State::Away);
}

void Presence::TakeAnswer(bool isPlayedElsewhere) {
	if (!isPlayedElsewhere && (state_ == State::GoneAtOnce || isUsedToTheGame())) Settle();
	if (state_ == State::GoneAtOnce) Become(State::Away);
}

void Presence::Watch(bool isGameKnown) {
	lastFrame = Now();
	if (state_ == State::Arriving && lastFrame - lastArrival >= Entrance) Settle();
	if (state_ == State::Playing && lastFrame - lastTouch >= Absence) Become(State::Away);
	if (IsTouched(Input::Current())) Touch(isGameKnown);
	Become(state_); // a deletion and a new game count as play, whoever is there, but nothing after them
}

void Presence::Touch(bool isGameKnown) {
	// Soon after a start or a resume, the player has seen the game already, and only not touched it.
	const double seen = Now() - lastArrival < Entrance ? Recognition : 0;
	if (state_ != State::Arriving && state_ != State::Playing)
		isGameKnown ? Become(State::Playing) : ArriveAt(Now() - seen);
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
