# Shows what a Ref or a Wired leads to. gdb loads this file by itself, as it lies beside the program of the debug preset.
import gdb
import gdb.printing


class RefPrinter:
    def __init__(self, ref):
        self.ref = ref

    def target(self):
        slot = self.ref["slot"]
        if not slot or slot["generation"] != self.ref["generation"] or not slot["object"]:
            return None
        return slot["object"].cast(self.ref.type.strip_typedefs().template_argument(0).pointer())

    def to_string(self):
        if not self.ref["slot"]:
            return "none"
        return "to" if self.target() else "to what is gone"

    def children(self):
        target = self.target()
        if target:
            yield "target", target.cast(target.dynamic_type)


printers = gdb.printing.RegexpCollectionPrettyPrinter("velmora")
printers.add_printer("Ref", "^Engine::Ref<.*>$", RefPrinter)
gdb.printing.register_pretty_printer(gdb.current_objfile(), printers, replace=True)
