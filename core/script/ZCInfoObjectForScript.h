#pragma once

#include <QObject>
#include <QVariant>

class QScriptEngine;
class ZCInfoTableObjectForScript;
class ZCMapObjeto;

/// What scripts see of a project object, as "ZObjectInfo". The object makes its view on first use and deletes it
/// (ZCMapObjeto::GetObjectInfo). Several threads may ask one view at once.
class ZCInfoObjectForScript : public QObject
{
    Q_OBJECT
public:
    /// The kinds of EMITipoMapObjeto under the names that scripts use.
    enum ObjectType : int {
        TypeNone = -1,
        TypeTable,
        TypeField,
        TypeIndex,
        TypeIndexPart,
        TypePluralBind,
        TypeUpdate,
        TypeUpdateComponent,
        TypeComplexIndex,
        TypeComplexIndexPart,
        TypeVariable,
        TypeStaticTable,
        TypeStaticTableItem,
        TypeTrigger,
        TypePicture,
        TypeGrid,
        TypeGridCol,
        TypeTree,
        TypeCasillero,
        TypeForm,
        TypeControl,
        TypeSubcontrol,
        TypeMultiView,
        TypeLogicPrinter,
        TypeReport,
        TypeReportSection,
        TypeReportControl,
        TypeReportGrouping,
        TypeReportCalcution,
        TypeQuery,
        TypeQueryComponent,
        TypeFilterGlass,
        TypeFinder,
        TypeFinderIndex,
        TypeBasket,
        TypeProcess,
        TypeFunction,
        TypeUnused1,
        TypeEventConnection,
        TypeEventHandler,
        TypeInstruction,
        TypeDll,
        TypeAction,
        TypeMenu,
        TypeToolbar,
        TypeActionLauncher,
        TypeListPipe,
        TypeRecordPipe,
        TypeTcpProtocol,
        TypeUdpProtocol,
        TypeUnused2,
        TypeUnused3,
        TypeConstant,
        TypeFrame,
        TypeDock,
        TypeFormBlock,
        TypeDrop,
        TypeQueue,
        TypeScheme,
        TypeSchemeItem,
        TypeMultiPanel,
        TypeDllFunction,
        TypeInsertion,
        TypeSerialPort,
        TypeDllFunctionParam,
        TypeAttachedFile,
        TypeSvgImage,
        TypeSvgControl,
        TypeSubindexator,
        TypeIntercomunicator,
        TypeStyleCondition,
        TypeViewFlow,
        TypeListAlternator,
        TypeComboView,
        TypeListView,
        TypeQmlList,
        TypeUserRole,
        TypeAuxModel,
        TypeAdvancedGrid,
        TypeAdvancedGridCol,
        TypeAdvancedGridBand,
        TypeQmlForm,
        TypeFieldMigrator,
        TypeFromExtRecord,
        TypeCount
    };
    Q_ENUM(ObjectType)

    /// What an object takes and gives.
    enum IOType : int { IONone, IORecord, IOList };
    Q_ENUM(IOType)

    /// Property numbers of a report grouping.
    enum PropReportGroup : int { PropReportGroup_Field, PropReportGroup_Order };
    Q_ENUM(PropReportGroup)

    /// Property numbers of a list alternator.
    enum PropListAlternator : int {
        PropListAlternator_Object1,
        PropListAlternator_Object2,
        PropListAlternator_Object3,
        PropListAlternator_Object4,
        PropListAlternator_Object5,
        PropListAlternator_Object6,
        PropListAlternator_Object7,
        PropListAlternator_Object8,
        PropListAlternator_Object9,
        PropListAlternator_Object10,
        PropListAlternator_Toolbar,
        PropListAlternator_ToolbarPosition,
        PropListAlternator_PrivateChangeView,
        PropListAlternator_Timer
    };
    Q_ENUM(PropListAlternator)

    explicit ZCInfoObjectForScript(const ZCMapObjeto* objeto);
    /// The view that shows nothing, given to scripts where there is no object.
    static ZCInfoObjectForScript* Nulo();
    /// That of the object, or the one that shows nothing for null.
    static ZCInfoObjectForScript* De(const ZCMapObjeto*);

public slots:
    bool isNull() const;
    QString id() const;
    QString idRef() const;
    QString name() const;
    /// For a language and a country by their QLocale numbers.
    QString name(int nLenguaje, int nPais = 0) const;
    int type() const;
    quint32 style() const;
    bool isPrivate() const;
    bool isDragCopyEnabled() const;
    bool isDragMoveEnabled() const;
    bool isInsertPoint() const;
    bool isRemoteFunction() const;
    bool isAccessibleFromWeb() const;
    bool isHardLock() const;
    bool isVertical() const;
    bool isRunOnSimpleClick() const;
    bool isOnlyOneExpanded() const;
    bool isDelayedEdition() const;
    bool isDataView() const;
    QString comments() const;
    int inputType() const;
    ZCInfoTableObjectForScript* inputTable() const;
    int outputType() const;
    ZCInfoTableObjectForScript* outputTable() const;
    int subObjectCount(int nSubType) const;
    ZCInfoObjectForScript* subObjectInfo(int nSubType, const QString& szIdSubobject) const;
    ZCInfoObjectForScript* subObjectInfo(int nSubType, int nIndexObject) const;
    ZCInfoObjectForScript* subObjectInfo(int, void*) const { return Nulo(); } ///< a script's null
    /// Those that are loaded.
    QList<ZCInfoObjectForScript*> usedObjects() const;
    int propertyCount() const;
    QString propertyName(int nPropiedad) const;
    int propertyDataType(int nPropiedad) const;
    int propertyObjectType(int nPropiedad) const;
    int propertyEditType(int nPropiedad) const;
    QVariant propertyData(int nPropiedad) const;
    ZCInfoObjectForScript* propertyObjectInfo(int nPropiedad) const;

private:
    bool TieneEstilo(quint32 bit) const;
    bool EsDeTipo(int kind) const;

    const ZCMapObjeto* m_objeto;
};

/// Gives an engine the global `ZObjectInfo`, with the enumerations.
void registerZObjectInfoClass(QScriptEngine*);
