#pragma once

#include "game/save/CloudSyncResolver.h"

#include <limits>
#include <memory>

namespace critters {

class LiveSave;

// Whether somebody plays, as far as the game can tell, and so what counts as play.
//
//                               Arriving       Playing     Away            GoneAtOnce
//     start, resume             Arriving       Arriving    Arriving        Arriving
//     touch                     Arriving       Playing     Arriving (1)    Arriving (1)
//     a minute without a touch                 Away
//     this game goes on         Playing (2)                                Away (2)
//     a minute after arriving   Playing (2)
//     pause, end                Away (2, 3)    Away        Away            GoneAtOnce
//
// (1) If it is known that this game goes on: Playing.
// (2) If it was touched, all that has happened since the arrival counts. Else Playing is Away.
// (3) Within four seconds: GoneAtOnce. That may be a short visit, or a click on the way to closing the window. The
//     answer to the last look at the cloud copy decides whether it counts.
class Presence {
public:
	enum class State {
		Arriving, // it is open which game goes on, so nothing counts yet
		Playing,
		Away, // nobody touches the open game, or it is minimised, or ends
		GoneAtOnce,
	};

	explicit Presence(std::shared_ptr<LiveSave> live);

	void Arrive();
	void Leave();
	// It is known that this game goes on. What was done since the player came in counts.
	void Settle();
	// The cloud copy has come. Unless it holds play that this game lacks, whoever has played for some seconds, or has
	// left again, need not follow it.
	void TakeAnswer(bool isPlayedElsewhere);
	// Once a frame: notices touches, and that there are none. isGameKnown tells whether it has just been found out that
	// this game goes on.
	void Watch(bool isGameKnown);

	State state() const { return state_; }
	int arrivals() const { return arrivals_; }
	// What may happen now when the save meets its cloud copy.
	MeetingMoment moment() const;

private:
	bool isTouched() const; // since the last arrival
	// Also for some seconds, time enough to see which game it is.
	bool isUsedToTheGame() const;
	void ArriveAt(double time);
	void Touch(bool isGameKnown);
	void Become(State next);

	static constexpr double Never = -std::numeric_limits<double>::infinity();

	const std::shared_ptr<LiveSave> live;
	State state_ = State::Arriving;
	int arrivals_ = 0;
	// In seconds of uptime, which goes on while the device sleeps.
	double lastArrival;
	double lastTouch = Never; // since then
	double lastFrame;
};

} // namespace critters
