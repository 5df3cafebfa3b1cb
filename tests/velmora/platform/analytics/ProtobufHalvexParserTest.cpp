#include "velmora/platform/analytics/ProtobufHalvexParser.h"

#include "catalog/technicalperformance/tracking_summary.pb.h"

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>
#include <google/protobuf/text_format.h>
#include <google/protobuf/timestamp.pb.h>
#include <gtest/gtest.h>

namespace protobuf = google::protobuf;

namespace {

// A message with every kind of field, one of them declared out of order.
constexpr const char* SampleFile = R"(
	name: "sample.proto" syntax: "proto3" package: "demo" dependency: "google/protobuf/timestamp.proto"
	enum_type { name: "Mood" value { name: "CALM" number: 0 } value { name: "ANGRY" number: 1 } }
	message_type {
		name: "Sample"
		field { number: 4 name: "price" type: TYPE_DOUBLE }
		field { number: 1 name: "id" type: TYPE_STRING }
		field { number: 2 name: "count" type: TYPE_INT64 }
		field { number: 3 name: "tags" type: TYPE_STRING label: LABEL_REPEATED }
		field { number: 5 name: "paid" type: TYPE_BOOL }
		field { number: 6 name: "inner" type_name: "Sample" }
		field { number: 7 name: "attrs" type_name: "AttrsEntry" label: LABEL_REPEATED }
		field { number: 8 name: "weights" type: TYPE_FLOAT label: LABEL_REPEATED }
		field { number: 9 name: "mood" type_name: "Mood" }
		field { number: 10 name: "blob" type: TYPE_BYTES }
		field { number: 11 name: "at" type_name: "google.protobuf.Timestamp" }
		nested_type {
			name: "AttrsEntry" options { map_entry: true }
			field { number: 1 name: "key" type: TYPE_INT32 }
			field { number: 2 name: "value" type: TYPE_INT32 }
		}
	})";

std::string Lines(const AnalyticsParameters& parameters) {
	std::string text;
	for (const auto& [key, value] : parameters) text += key + "=" + value + ";";
	return text;
}

} // namespace

TEST(ProtobufHalvexParser, FlattensEveryKindOfField) {
	protobuf::FileDescriptorProto file, timestamp;
	ASSERT_TRUE(protobuf::TextFormat::ParseFromString(SampleFile, &file));
	protobuf::Timestamp::descriptor()->file()->CopyTo(&timestamp);
	protobuf::DescriptorPool pool;
	pool.BuildFile(timestamp);
	protobuf::DynamicMessageFactory factory;
	const protobuf::Message* prototype = factory.GetPrototype(pool.BuildFile(file)->message_type(0));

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
	for (int i = 50; i > 0; --i) entries.Set(ToText(i * 37 % 101), "v");
	catalog::technicalperformance::TrackingSummary summary;
	ProtobufHalvexParser::AddOrderedEntries(summary, "markers", entries);
	EXPECT_EQ(Lines(ProtobufHalvexParser::ToStringMap(summary)), "markers=" + ToJson(entries) + ";");
}
