/*
 * Loads a small test asset through handles, once with a loader on workers and once with one at the
 * update point. Every typed test runs for both, so the two kinds must look the same from outside.
 * Finish steps the engine until a handle is done, and the counter shows how often the loader
 * really ran. The last test reads shipped JSON and checks the message for a wrong value.
 */
#include "velmora/engine/assets/Assets.h"
#include "kit/RecordingLog.h"
#include "kit/TestFolder.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/Files.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

// One kind of asset is loaded on workers, the other at the update point.
template<bool Worker>
struct Word {
	std::string text;
};

// Atomic, because the loader also runs on worker threads.
std::atomic<int> loads = 0;

} // namespace

// Stands outside the unnamed namespace, since a template can be specialized only in a namespace
// that encloses its own.
template<bool Worker>
struct AssetLoader<Word<Worker>> {
	static constexpr const char* kind = Worker ? "slow word" : "word";
	static constexpr bool onWorker = Worker;
	static std::shared_ptr<const Word<Worker>> Load(const std::string& address) {
		++loads;
		if (address == "none") throw FileNotFoundException("there is no such word");
		return std::make_shared<const Word<Worker>>(address);
	}
};

namespace {

template<class Kind>
class AssetsTest : public testing::Test {
protected:
	using Handle = std::shared_ptr<AssetHandle<Kind>>;

	AssetsTest() { loads = 0; }
	Handle Load(const char* address) { return AssetHandle<Kind>::Load(AssetKey(address)); }
	void Finish(const AssetLoading& handle) {
		// Stepping is needed even when a worker has the result, as a load ends at an update point.
		// Yielding gives that worker time.
		while (!handle.isDone()) {
			engine.Step(0.01);
			std::this_thread::yield();
		}
	}

	RecordingLog log;
	Engine engine;
};

using Kinds = testing::Types<Word<false>, Word<true>>;
TYPED_TEST_SUITE(AssetsTest, Kinds);

TYPED_TEST(AssetsTest, ALoadEndsAtAnUpdatePointAndIsSharedWhileHeld) {
	auto first = this->Load("sun");
	auto second = this->Load("sun");
	std::string heard;
	const Token token = first->loaded().Bind([&] { heard += first->asset()->text; });
	EXPECT_FALSE(first->isDone());
	EXPECT_EQ(first->asset(), nullptr);
	this->Finish(*first);
	this->Finish(*second);
	EXPECT_EQ(heard, "sun");
	EXPECT_EQ(first->asset(), second->asset());
	EXPECT_TRUE(first->UntilIsLoaded().isEnded());

	const auto third = this->Load("sun");
	EXPECT_FALSE(third->isDone()) << "not even when it is in memory";
	this->Finish(*third);
	// The first two handles still hold the word, so the third takes it from memory, though it too
	// needs a step to be done.
	EXPECT_EQ(loads, 1);
}

TYPED_TEST(AssetsTest, AFailedLoadIsLoggedAndCountsAsDone) {
	const auto handle = this->Load("none");
	const auto wait = handle->UntilIsLoaded();
	this->Finish(*handle);
	this->engine.Step(0.01);
	// Waiting ends normally after a failure, so a caller has to look at the asset to tell.
	EXPECT_EQ(wait.outcome(), TaskOutcome::Done);
	EXPECT_EQ(handle->asset(), nullptr);
	EXPECT_TRUE(this->log.Has(LogKind::Exception, "word none failed: FileNotFoundException: there is no such word"));
}

TYPED_TEST(AssetsTest, ADisposedHandleStaysAsItIs) {
	const auto ready = this->Load("sun");
	this->Finish(*ready);
	const auto early = this->Load("moon");
	const auto wait = early->UntilIsLoaded();
	const Token token = early->loaded().Bind([] { FAIL(); });
	early->Dispose();
	ready->Dispose();
	// Loading the same word again gives the first load time to end. The disposed handle must
	// neither become done nor call its handler.
	const auto other = this->Load("moon");
	this->Finish(*other);
	this->engine.Step(0.01);
	EXPECT_TRUE(wait.isEnded());
	EXPECT_FALSE(early->isDone());
	EXPECT_EQ(early->asset(), nullptr);
	EXPECT_EQ(ready->asset()->text, "sun");
}

struct Volume {
	int music = 5;
	void List(Members& m) { m("Music", music); }
};

TEST(ShippedData, NamesFileAndLineOfAMistake) {
	const TestFolder folder;
	Files::WriteAllText(Files::Join(folder.path(), "volume.json"), "{\n\t\"Music\": \"loud\"\n}");
	Catalogue::Open({folder.path()});
	EXPECT_THROW(ReadShipped<Volume>("nothing"), FileNotFoundException);
	try {
		ReadShipped<Volume>("volume");
		FAIL();
	} catch (const FormatException& error) {
		EXPECT_EQ(error.message(),
			"volume.json, line 2: Music: expected a whole number from -2147483648 to 2147483647, "
			"found \"loud\"");
	}
}

} // namespace
