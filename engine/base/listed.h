// Keeps all living things of a class at hand, in the order in which they were made. Each has a member for it:
//
//     Listed<Camera> listed_{this};
#pragma once

#include <vector>

namespace engine {

template <class T>
class Listed {
 public:
    explicit Listed(T* itself) : itself_(itself) { list.push_back(itself); }
    ~Listed() { std::erase(list, itself_); }
    Listed(const Listed&) = delete;
    Listed& operator=(const Listed&) = delete;

    // Those too that are switched off, or destroyed but not yet gone.
    static const std::vector<T*>& all() { return list; }

 private:
    // Never destroyed: some things end with the program.
    static inline std::vector<T*>& list = *new std::vector<T*>;

    T* const itself_;
};

}  // namespace engine
