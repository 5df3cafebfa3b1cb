/*
 * Checks how protobuf messages are flattened into analytics parameters. The first test compiles a
 * schema at run time, fills its message from text format and compares the resulting pairs,
 * including their order. The second uses a generated message, whose map field is filled from
 * ordered entries.
 */
#include "platform/analytics/ProtobufHalvexParser.h"

#include "catalog/technicalperformance/tracking_summary.pb.h"

#include <google/protobuf/compiler/parser.h>
#include <google/protobuf/dynamic_message.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>
#include <google/protobuf/text_format.h>
#include <google/protobuf/timestamp.pb.h>
#include <gtest/gtest.h>

using namespace Velmora;
namespace protobuf = google::protobuf;

namespace {

// The fields are declared out of the order of their numbers, so the expected texts show that the
// numbers decide: id (1) and tags (3) come before price (4).
constexpr std::string_view SampleProto = R"(
	syntax = "proto3";
	package demo;
	import "google/protobuf/timestamp.proto";
	enum Mood { CALM = 0; ANGRY = 1; }
	message Sample {
		double price = 4;
		string id = 1;
		int64 count = 2;
		repeated string tags = 3;
		bool paid = 5;
		Sample inner = 6;
		map<int32, int32> attrs = 7;
		repeated float weights = 8;
		Mood mood = 9;
		bytes blob = 10;
		google.protobuf.Timestamp at = 11;
	})";

std::string Lines(const AnalyticsParameters& parameters) {
	std::string text;
	for (const auto& [key, value] : parameters) text += key + "=" + value + ";";
	return text;
}

} // namespace

TEST(ProtobufHalvexParser, FlattensEveryKindOfField) {
	protobuf::io::ArrayInputStream input(SampleProto.data(), SampleProto.size());
	protobuf::io::Tokenizer tokenizer(&input, nullptr);
	protobuf::FileDescriptorProto file, timestamp;
	ASSERT_TRUE(protobuf::compiler::Parser().Parse(&tokenizer, &file));
	// The parser leaves the file's name empty, and the pool needs one.
	file.set_name("sample.proto");
	protobuf::Timestamp::descriptor()->file()->CopyTo(&timestamp);
	protobuf::DescriptorPool pool;
	// A pool of its own starts empty. The timestamp file has to be built before the sample that
	// imports it, or the second BuildFile returns null.
	pool.BuildFile(timestamp);
	protobuf::DynamicMessageFactory factory;
	const protobuf::Message* prototype = factory.GetPrototype(pool.BuildFile(file)->message_type(0));

	// Zero values are left out even if they were set, but stay within lists and maps. An empty
	// inner message still gives {}. Inner messages become JSON, with bytes as Base64, and map
	// entries keep their order: 9 before 2.
	const std::pair<const char*, const char*> cases[] = {
		{"price: -0.0 count: 0 mood: CALM", ""},
		{R"(price: 1.5 id: 'a"1' tags: ['x', '', 'y'] paid: true)", R"(id=a"1;tags=["x","","y"];price=1.5;paid=true;)"},
		{"inner {}", "inner={};"},
		{"inner { id: 'n' count: -3 price: 0 mood: ANGRY blob: 'hi' }",
			R"(inner={"id":"n","count":-3,"mood":"ANGRY","blob":"aGk="};)"},
		{"attrs { key: 9 value: 0 } attrs { key: 2 value: 5 }", R"(attrs={"9":0,"2":5};)"},
		{"weights: [0, 0.1, 100000, 1e21] mood: ANGRY", "weights=[0,0.1,100000,1E+21];mood=ANGRY;"},
		{"at { seconds: 60 } inner { at {} }", R"(inner={"at":"1970-01-01T00:00:00Z"};at=1970-01-01T00:01:00Z;)"},
	};
	for (const auto& [text, expected] : cases) {
		const std::unique_ptr<protobuf::Message> message(prototype->New());
		ASSERT_TRUE(protobuf::TextFormat::ParseFromString(text, message.get())) << text;
		EXPECT_EQ(Lines(ProtobufHalvexParser::ToStringMap(*message)), expected);
	}
}

TEST(ProtobufHalvexParser, MapEntriesKeepTheOrderOfAdding) {
	AnalyticsParameters entries;
	// The keys begin with 32, 96, 59 and do not repeat, as 101 is prime. Sorting them in either
	// direction would therefore show.
	for (int i = 50; i > 0; --i) entries.Set(ToText(i * 37 % 101), "v");
	catalog::technicalperformance::TrackingSummary summary;
	ProtobufHalvexParser::AddOrderedEntries(summary, "markers", entries);
	EXPECT_EQ(Lines(ProtobufHalvexParser::ToStringMap(summary)), "markers=" + ToJson(entries) + ";");
}
