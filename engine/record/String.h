/*
 * Holds a text as a pointer, a size and a flag for ownership. A null pointer means absent, while
 * an empty text points at a literal, so _data and not _size tells them apart. Assign makes an
 * owned copy, Take moves the characters over and leaves the other String absent, and Borrow only
 * points at foreign ones; Release frees just what is owned. Copies get no closing zero, so read
 * them through View.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Zorvan {

// A text that a record may lack: an absent text differs from an empty one. It converts to the
// ordinary string types, where absent reads as empty.
class String {
 public:
  String() = default;
  String(std::nullptr_t) {}
  String(std::string_view text) { Assign(text); }
  String(const std::string& text) { Assign(text); }
  String(const char* text) {
    if (text) Assign(text);
  }
  String(const String& other) { CopyFrom(other); }
  String(String&& other) noexcept { Take(other); }
  ~String() { Release(); }

  String& operator=(const String& other) {
    // Release would free the very characters that CopyFrom is about to read.
    if (this != &other) {
      Release();
      CopyFrom(other);
    }
    return *this;
  }
  String& operator=(String&& other) noexcept {
    if (this != &other) {
      Release();
      Take(other);
    }
    return *this;
  }

  // Refers to characters that outlive the record; a copy of the string owns its own again.
  static String Borrow(std::string_view text) {
    String result;
    // A view without data still gives a present, empty text.
    result._data = text.data() ? text.data() : "";
    result._size = static_cast<std::uint32_t>(text.size());
    return result;
  }

  bool HasValue() const { return _data != nullptr; }
  bool IsAbsent() const { return _data == nullptr; }
  bool IsEmpty() const { return _size == 0; }
  bool empty() const { return _size == 0; }
  std::size_t size() const { return _size; }

  std::string_view View() const { return {_data ? _data : "", _size}; }
  std::string Str() const { return std::string(View()); }
  operator std::string_view() const { return View(); }
  operator std::string() const { return Str(); }

  friend bool operator==(const String& a, const String& b) {
    return a.HasValue() == b.HasValue() && a.View() == b.View();
  }
  // An absent text equals no view, not even an empty one.
  friend bool operator==(const String& a, std::string_view b) {
    return a.HasValue() && a.View() == b;
  }
  friend bool operator==(const String& a, const std::string& b) {
    return a == std::string_view(b);
  }
  friend bool operator==(const String& a, const char* b) { return a == std::string_view(b); }

 private:
  // Overwrites the pointer without freeing it, so call it only on a new or released String.
  void Assign(std::string_view text);
  void CopyFrom(const String& other) {
    if (other.HasValue()) Assign(other.View());
  }
  void Take(String& other) {
    _data = other._data;
    _size = other._size;
    _owned = other._owned;
    other._data = nullptr;
    other._size = 0;
    other._owned = false;
  }
  void Release() {
    if (_owned) delete[] _data;
    _data = nullptr;
    _size = 0;
    _owned = false;
  }

  const char* _data = nullptr;
  std::uint32_t _size = 0;
  bool _owned = false;
};

}  // namespace Zorvan
