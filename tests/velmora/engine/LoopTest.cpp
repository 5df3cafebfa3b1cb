/*
 * Runs named systems through a Loop and reads their order from the string they append to. The
 * tokens returned by Insert may be dropped: the systems stay until a token is disposed.
 */
#include "kit/RecordingLog.h"
#include "velmora/engine/Engine.h"

#include <gtest/gtest.h>

namespace {

class LoopTest : public testing::Test {
protected:
	Token Insert(Placement placement, std::string name) {
		return loop.Insert(Phase::Initialization, placement, name, [this, name] { run += name; });
	}
	std::string Step() {
		run.clear();
		loop.Step(0.1);
		return run;
	}

	RecordingLog log;
	Loop loop;
	std::string run;
};

TEST_F(LoopTest, SystemsStandWhereTheyWerePlaced) {
	Insert(Placement::Last(), "m");
	Insert(Placement::Last(), "z");
	Insert(Placement::First(), "b");
	Insert(Placement::First(), "a");
	Insert(Placement::After("m"), "n");
	Insert(Placement::After("m"), "o");
	Insert(Placement::Before("m"), "k");
	Insert(Placement::Before("m"), "l");
	// With First the later system goes in front, so b then a gives "ab". With After and Before,
	// systems at the same neighbour keep the order of insertion: n, o and k, l.
	EXPECT_EQ(Step(), "abklmnoz");
	Insert(Placement::After("?"), "!");
	Insert(Placement::Before("?"), "0");
	EXPECT_EQ(Step(), "0abklmnoz!");
	EXPECT_EQ(log.lines[0].message,
		"InsertPlayerLoopSystems: system ? not found. System ! will be placed at the end of the list");
	EXPECT_EQ(log.Count(LogKind::Warning, "System 0 will be placed at the beginning of the list"), 1);
}

TEST_F(LoopTest, ChangesCountFromTheNextFrameAndAFailureCostsOneTurn) {
	Token late;
	const Token first = loop.Insert(Phase::Update, Placement::Last(), "first", [&] {
		run += "first ";
		// The late system still runs in this step and is gone in the next.
		late->Dispose();
		if (loop.systemCount() < 3) Insert(Placement::First(), "new ");
		throw std::runtime_error("broken");
	});
	late = loop.Insert(Phase::Update, Placement::Last(), "late", [&] { run += "late "; });
	EXPECT_EQ(Step(), "first late ");
	EXPECT_EQ(Step(), "new first ");
	EXPECT_EQ(log.Count(LogKind::Exception, "first failed: Exception: broken"), 2);
}

} // namespace
