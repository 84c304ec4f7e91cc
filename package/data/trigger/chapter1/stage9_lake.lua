function OnWorldEnter()
    playMovie("data/drama/chapter1/stage9_opening.txt")
end
