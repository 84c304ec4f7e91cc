function OnWorldEnter()
    playMovie("data/drama/drill_offer.txt")
end
