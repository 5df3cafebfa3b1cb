/*
 * Checks when NetworkConnection probes the server and what it reports in between. SaveFixture
 * supplies the server, the device, the log and the clock that Pass moves on. Tests count the
 * server's requests to see whether a probe was sent, and read the log to see how it ended.
 */
#include "game/account/NetworkConnection.h"

#include "game/save/SaveFixture.h"

using namespace testing;

namespace {

struct NetworkConnectionTest : SaveFixture {
	// The loop sleeps until this many seconds have passed; then the next probe ends as given.
	void ExpectProbeAfter(double seconds, bool succeeds) {
		const std::size_t before = server.requests().size();
		const std::size_t lines = log.lines.size();
		probeStatus = succeeds ? 200 : 500;
		// Looks at both sides of the moment: for 7 seconds, nothing may be sent after 6.5, and the
		// probe is due by 7.5.
		Pass(seconds - 0.5);
		EXPECT_EQ(server.requests().size(), before);
		Pass(1);
		// The size is compared first, since IsAnswered reads the last line and the log may be
		// empty.
		ASSERT_TRUE(RunUntil([&] { return log.lines.size() > lines && IsAnswered(); })) << seconds;
		EXPECT_EQ(NetworkConnection::isConnected(), succeeds);
	}
	// While the last line speaks of a request, the probe counts as still under way.
	bool IsAnswered() const { return log.lines.back().find("request") == std::string::npos; }
};

} // namespace

TEST_F(NetworkConnectionTest, AsksSoonerWhileItFailsAndSaysSo) {
	Connect();
	log.lines.clear();
	// After a success the next probe comes in 180 seconds, after failures in 7, 9 and then 11. The
	// last two calls show that a success starts this row again from 7.
	ExpectProbeAfter(180, false);
	EXPECT_EQ(log.lines.back(), "warning: disconnected from internet");
	ExpectProbeAfter(7, false);
	EXPECT_EQ(log.lines.back(), "warning: failed to connect to internet");
	ExpectProbeAfter(9, false);
	ExpectProbeAfter(11, true);
	EXPECT_EQ(log.lines.back(), "debug: Connected to internet");
	ExpectProbeAfter(180, false);
	ExpectProbeAfter(7, true);
}

TEST_F(NetworkConnectionTest, AsksNobodyWhileTheDeviceIsOffline) {
	Connect();
	device.reachable = Reachability::NotReachable;
	EXPECT_FALSE(NetworkConnection::isConnected());
	NetworkConnection::StartNetworkConnectionChecks();
	const std::size_t before = server.requests().size();
	Pass(1000);
	EXPECT_EQ(server.requests().size(), before);
	// There is no probe to wait for, so the wait ends at once, with false.
	Task<bool> wait = NetworkConnection::WaitWhileConnecting({});
	ASSERT_TRUE(wait.isEnded());
	EXPECT_FALSE(wait.result());

	// Holds back the answer, so that the probe is still open when isConnecting is checked.
	probeDelay = 0.5;
	device.reachable = Reachability::ReachableViaCarrierDataNetwork;
	Pass(2);
	EXPECT_TRUE(NetworkConnection::isConnecting());
	wait = NetworkConnection::WaitWhileConnecting({});
	ASSERT_TRUE(RunUntil([&] { return wait.isEnded(); }));
	EXPECT_TRUE(wait.result());
	// The 1000 seconds offline have not piled up probes: coming back sends a single one.
	EXPECT_EQ(server.requests().size(), before + 1);
}

// A game without online services starts without waiting for them.
TEST_F(NetworkConnectionTest, CountsAsOfflineWithoutAnAddress) {
	Connect();
	Catalogue::Open({"content"});
	NetworkConnection::StartNetworkConnectionChecks();
	EXPECT_FALSE(NetworkConnection::isConnected());
	EXPECT_FALSE(NetworkConnection::isConnecting());
}
