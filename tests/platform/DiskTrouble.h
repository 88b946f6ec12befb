// What goes wrong with disks, for as long as one of these lives.
#pragma once

#include <linux/capability.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <filesystem>
#include <utility>
#include <vector>

// No file of this process may grow beyond the size: what a full disk looks like to a writer.
class FullDisk {
  public:
    explicit FullDisk(rlim_t size) {
        getrlimit(RLIMIT_FSIZE, &before_);
        const rlimit limit{size, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }
    FullDisk(const FullDisk&) = delete;

  private:
    rlimit before_;
};

// Files or folders that can be read but not written, not even by root.
class ReadOnly {
  public:
    explicit ReadOnly(std::vector<std::filesystem::path> paths) : paths_(std::move(paths)) {
        allowWriting(false);
        __user_cap_data_struct without[2];
        syscall(SYS_capget, &header_, before_);
        syscall(SYS_capget, &header_, without);
        without[0].effective &= ~(1u << CAP_DAC_OVERRIDE);
        syscall(SYS_capset, &header_, without);
    }
    ~ReadOnly() {
        syscall(SYS_capset, &header_, before_);
        allowWriting(true);
    }
    ReadOnly(const ReadOnly&) = delete;

  private:
    void allowWriting(bool allow) const {
        using namespace std::filesystem;
        for (const path& each : paths_) {
            permissions(each, perms::owner_write, allow ? perm_options::add : perm_options::remove);
        }
    }

    std::vector<std::filesystem::path> paths_;
    __user_cap_header_struct header_{_LINUX_CAPABILITY_VERSION_3, 0};
    __user_cap_data_struct before_[2];
};

inline std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder) {
    return {std::filesystem::directory_iterator(folder), {}};
}
