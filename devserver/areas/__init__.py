"""One module for each area of contract.md. Every module in this folder is loaded."""
