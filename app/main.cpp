int main() {
    engine::World world;
}
