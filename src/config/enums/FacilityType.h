#pragma once

#include "platform/core/Enums.h"

namespace cfg {

/// Table files hold these numbers: add new types at the end.
NAMED_ENUM(FacilityType, int, Bus, Parking, EntranceSign, Advertising, Surveillance, ParkingBarrier, TrashCan, Camera,
    SquareStatue, LargeClock, CheckInCounter, CheckInBooth, CheckInFence, MuralDecoration, WallClock, PromotionalLED,
    WallDecoration, SecurityCounter, SecurityGate, SecurityLED, SafetyBucket, SecurityRobot, DrugSniffingDog, HallSeat,
    HallDisplayBoard, CircularDisplayBoard, HallTrashCan, WaterDispenser, VendingMachine, HallInformationDesk,
    HallSculpture, Generator, Battery, FireExtinguisher, NewEnergyBattery, SuperGenerator, CenterConsole,
    TransmissionBelt, Compartment, WashBasin, TissueDispenser, AirPurifier, RestroomScreen, NursingRoom, SmokingRoom,
    OrderPickup, Sofa, FineChairs, Pasta, MenuPromotion, FoodVendingMachine, AirConditioner, CondimentStation,
    PickupDecoration, EntertainmenCheckout, BasketballMachine, DanceMachine, RacingMachine, Arcade, PixelBean,
    LittleGhost, LoungeSofa, LEDTv, MassageBed, LoungeChair, Paiting, Deer, Relief, CentralBookcase, CircularBookshelf,
    CommonBookshelf, BuiltBookcase, BookTrashCan, MagazineStand, LongTable, SpecialtyGreenery, CentralDecoration,
    DutyFreeCheckout, SouvenirShelf, SnackShelf, MakeupShelf, CircularWineShelf, LEDDisplay, Plant, FashionModel,
    LuxuryCounter, CoffeeCheckout, CoffeeSofa, CoffeeTable, WindowSeat, FunctionSign, Phonograph, DeliveryRobot,
    BoardingCounter, BoardingGate, InformationDisplay, TerminalNumberTag, TerminalPottedPlant, SafetyLine,
    PositioningLight, AirportMarkingLine, TerminalCarpet, BoardingCamera, ApronFlag, Tractor, FuelTanker,
    RepairingDrone, DessertCase, HallWaterDispenser, HallVendingMachine, RiotGear, Shuttle);

} // namespace cfg
