// A ring that grows by half and is cheap at both ends.
#pragma once

#include <vector>

namespace match {

template <class T>
class Deque {
public:
    static constexpr int StartSize = 16;

    Deque() : _buffer(StartSize) {}

    int Count() const { return _count; }
    int Capacity() const { return int(_buffer.size()); }
    // Lays the items out in order from the start of the new buffer, which is why _first becomes 0.
    // References to items don't survive this.
    void SetCapacity(int capacity) {               // never makes it smaller
        if (capacity <= Capacity()) return;
        std::vector<T> buffer;
        buffer.resize(std::size_t(capacity));
        for (int i = 0; i < _count; i++) buffer[std::size_t(i)] = std::move((*this)[i]);
        _buffer = std::move(buffer);
        _first = 0;
    }
    void Clear() { *this = Deque(); }

    // With 16 places and _first at 14, item 3 is at 17 % 16 = 1. i isn't checked against Count().
    T& operator[](int i) { return _buffer[std::size_t((_first + i) % Capacity())]; }       // from the front
    const T& operator[](int i) const { return _buffer[std::size_t((_first + i) % Capacity())]; }
    T& First() { return (*this)[0]; }
    T& Last() { return (*this)[_count - 1]; }

    void PushLast(T item) {
        grow();
        (*this)[_count++] = std::move(item);
    }
    void PushFirst(T item) {
        grow();
        // Adding the capacity keeps the remainder from going negative: in a ring of 16, _first
        // goes from 0 to 15.
        _first = (_first + Capacity() - 1) % Capacity();
        _count++;
        First() = std::move(item);
    }
    T PopFirst() {                                 // there must be one
        // An empty item takes the place, so the ring doesn't keep the object of a popped
        // shared_ptr alive.
        T item = std::exchange(First(), T());
        _first = (_first + 1) % Capacity();
        _count--;
        return item;
    }
    T PopLast() {
        T item = std::exchange(Last(), T());
        _count--;
        return item;
    }

private:
    // A full ring of 16 grows to 24, and then to 36.
    void grow() { if (_count == Capacity()) SetCapacity(Capacity() + Capacity() / 2); }

    std::vector<T> _buffer;
    int _first = 0, _count = 0;
};

}    // namespace match
