/*
 * Stores a JSON value, hands it out as C++ types and changes it in place. All kinds share one set
 * of fields: kind_ tells which of them counts, and the others keep their defaults, which equality
 * relies on. The typed accessors check the kind first and report a mismatch through Expected,
 * which quotes the value by way of Brief and Dump. Lookups that find nothing give a null pointer
 * or one shared null value instead of throwing.
 */
#include "engine/core/fields/Json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <utility>

namespace tallivar {
namespace {

// The double with the same shortest decimal form as the float.
double Widened(float real) {
    // Converting 0.1f directly gives 0.10000000149011612. Going through the digits "0.1" gives the
    // double 0.1.
    char digits[32];
    double wide = real;
    std::from_chars(digits, std::to_chars(digits, std::end(digits), real).ptr, wide);
    return wide;
}

// Being a null value itself, it lets lookups be chained: json["a"]["b"] is null even if "a" is
// absent.
const Json& Nothing() {
    static const Json null;
    return null;
}

}  // namespace

// These members are defined here because JsonMember is still incomplete inside the class, and the
// vector of members needs the full type.
Json::Json() = default;
Json::Json(Kind kind, std::int64_t whole) : kind_(kind), whole_(whole) {}
Json::Json(float real) : Json(Widened(real)) {}
Json::Json(double real) : kind_(Kind::Real), real_(real) {}
Json::Json(std::string text) : kind_(Kind::Text), text_(std::move(text)) {}
Json::Json(std::string_view text) : Json(std::string(text)) {}
// Without this overload a literal would be ambiguous between string and string_view. The pointer
// must not be null.
Json::Json(const char* text) : Json(std::string(text)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json& other) { return *this = Json(other); }
Json::~Json() = default;

// Uses a third value, because the other one may be a part of this one.
Json& Json::operator=(Json&& other) noexcept {
    Json taken(std::move(other));
    kind_ = taken.kind_;
    whole_ = taken.whole_;
    real_ = taken.real_;
    // The old contents move into taken and are destroyed at the end, after everything has been
    // taken over.
    text_.swap(taken.text_);
    items_.swap(taken.items_);
    members_.swap(taken.members_);
    return *this;
}

Json Json::List() { return Json(Kind::List, 0); }
Json Json::Record() { return Json(Kind::Record, 0); }

Json Json::List(std::vector<Json> items) {
    Json list = List();
    list.items_ = std::move(items);
    return list;
}

bool Json::Flag() const {
    if (!IsFlag()) Expected("true or false");
    return whole_ != 0;
}

std::int64_t Json::Whole() const {
    if (IsWhole()) return whole_;
    // 3.0 passes as 3, but 3.5 doesn't. NaN fails the comparison with its own truncation, and
    // infinities fail the limit, beyond which the cast would be undefined.
    if (kind_ != Kind::Real || real_ != std::trunc(real_) || std::abs(real_) >= 0x1p63) Expected("a whole number");
    return static_cast<std::int64_t>(real_);
}

int Json::Int() const {
    const std::int64_t whole = Whole();
    if (!std::in_range<int>(whole)) Expected("a smaller number");
    return static_cast<int>(whole);
}

double Json::Real() const {
    if (!IsNumber()) Expected("a number");
    return IsWhole() ? static_cast<double>(whole_) : real_;
}

float Json::Float() const { return static_cast<float>(Real()); }

const std::string& Json::Text() const {
    if (!IsText()) Expected("a text");
    return text_;
}

const std::vector<Json>& Json::Items() const {
    if (!IsList()) Expected("a list");
    return items_;
}

const std::vector<JsonMember>& Json::Members() const {
    if (!IsRecord()) Expected("a record");
    return members_;
}

std::vector<Json>& Json::Items() { return const_cast<std::vector<Json>&>(std::as_const(*this).Items()); }
std::vector<JsonMember>& Json::Members() { return const_cast<std::vector<JsonMember>&>(std::as_const(*this).Members()); }

std::size_t Json::Size() const { return IsList() ? items_.size() : members_.size(); }

// Searches in order, so the time grows with the number of members. Other kinds have no members and
// yield null.
const Json* Json::Find(std::string_view key) const {
    const auto found = std::ranges::find(members_, key, &JsonMember::key);
    return found == members_.end() ? nullptr : &found->value;
}

Json* Json::Find(std::string_view key) { return const_cast<Json*>(std::as_const(*this).Find(key)); }

const Json& Json::operator[](std::string_view key) const {
    const Json* found = Find(key);
    return found ? *found : Nothing();
}

const Json& Json::operator[](std::size_t index) const { return index < items_.size() ? items_[index] : Nothing(); }

// The returned reference holds until the list next grows, since that may move its items.
Json& Json::Add(Json item) {
    if (IsNull()) kind_ = Kind::List;
    return Items().emplace_back(std::move(item));
}

Json& Json::Set(std::string_view key, Json value) {
    if (IsNull()) kind_ = Kind::Record;
    // A known key keeps its place in the order. For a list or a plain value nothing is found, and
    // Members() then throws.
    if (Json* known = Find(key)) return *known = std::move(value);
    Members().push_back({std::string(key), std::move(value)});
    return members_.back().value;
}

bool Json::Remove(std::string_view key) {
    return std::erase_if(members_, [&](const JsonMember& member) { return member.key == key; }) > 0;
}

std::string Json::Brief() const {
    constexpr std::size_t longest = 40;
    std::string written = Dump();
    if (written.size() > longest && (IsList() || IsRecord())) return IsList() ? "a list" : "a record";
    return written;
}

void Json::Expected(std::string_view what) const { throw JsonError("expected " + std::string(what) + ", found " + Brief()); }

bool Json::operator==(const Json& other) const {
    // A whole 1 equals a real 1.0. In records the order of members counts too.
    if (kind_ != other.kind_) return IsNumber() && other.IsNumber() && Real() == other.Real();
    return whole_ == other.whole_ && real_ == other.real_ && text_ == other.text_ && items_ == other.items_ && members_ == other.members_;
}

}  // namespace tallivar
