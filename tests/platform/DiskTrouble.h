// What goes wrong with disks, for as long as one of these lives.
#pragma once

#include <linux/capability.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

// No file of this process may grow beyond the size: what a full disk looks like to a writer.
class FullDisk {
  public:
    explicit FullDisk(rlim_t size) {
        signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before_);
        const rlimit limit{size, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }
    FullDisk(const FullDisk&) = delete;

  private:
    rlimit before_;
};

// The files of a directory can be read but not written, not even by root.
class ReadOnlyFiles {
  public:
    explicit ReadOnlyFiles(std::filesystem::path directory) : directory_(std::move(directory)) {
        allowWriting(false);
        __user_cap_data_struct without[2];
        syscall(SYS_capget, &header_, before_);
        syscall(SYS_capget, &header_, without);
        without[0].effective &= ~(1u << CAP_DAC_OVERRIDE);
        syscall(SYS_capset, &header_, without);
    }
    ~ReadOnlyFiles() {
        syscall(SYS_capset, &header_, before_);
        allowWriting(true);
    }
    ReadOnlyFiles(const ReadOnlyFiles&) = delete;

  private:
    void allowWriting(bool allow) const {
        using namespace std::filesystem;
        for (const auto& file : directory_iterator(directory_)) {
            permissions(file, perms::owner_write, allow ? perm_options::add : perm_options::remove);
        }
    }

    std::filesystem::path directory_;
    __user_cap_header_struct header_{_LINUX_CAPABILITY_VERSION_3, 0};
    __user_cap_data_struct before_[2];
};
