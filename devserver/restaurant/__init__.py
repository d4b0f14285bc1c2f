"""Table service. Tables: "tables", "guests" (each is a session too), "tickets" and "kitchen_lines".

A running bill is reckoned from its guest's lines. It enters "bills" only when it is requested or paid, so no list,
report or stock count has to know of it before.
"""

AVAILABLE, OCCUPIED, RESERVED, CLEANING, OUT_OF_SERVICE = range(1, 6)  # a table
ORDERING, BILL_REQUESTED = "1", "2"  # a guest
PLACED, PREPARING, READY, SERVED, CANCELLED = KITCHEN_STATES = "1", "2", "3", "4", "5"  # a line
WAITING, SETTLED = 1, 2  # need_settlement of a bill
