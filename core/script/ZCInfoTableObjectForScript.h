#pragma once

#include "core/model/emi.h"

#include <QObject>

class QScriptEngine;
class ZCIdentificadorRef;
class ZCInfoObjectForScript;
class ZCMapObjeto;

/// What scripts see of a table, as "ZTableInfo": its fields, indexes and plural links, numbered from 0. The table makes
/// its view on first use and deletes it (ZCMapObjeto::GetTableInfo). Several threads may ask one view at once.
class ZCInfoTableObjectForScript : public QObject
{
    Q_OBJECT
public:
    enum TableType : int { TypeMaster, TypeHistorical, TypeMasterSub, TypeMasterTree, TypeMasterExt };
    Q_ENUM(TableType)

    enum FieldType : int {
        FieldTypeAlpha256,
        FieldTypeAlpha128,
        FieldTypeAlpha64,
        FieldTypeAlpha40,
        FieldTypeAlphaLatin1,
        FieldTypeAlphaUtf16,
        FieldTypeNumeric,
        FieldTypeDate,
        FieldTypeTime,
        FieldTypeDateTime,
        FieldTypeBool,
        FieldTypeObject,
        FieldTypeFormulaNumeric,
        FieldTypeFormulaAlfa,
        FieldTypeFormulaDate,
        FieldTypeFormulaDateTime,
        FieldTypeUnused1,
        FieldTypeUnused2,
        FieldTypeVirtualBind
    };
    Q_ENUM(FieldType)

    enum ObjectType : int {
        ObjectTypePicture,
        ObjectTypeText,
        ObjectTypeRichText,
        ObjectTypeBinary,
        ObjectTypeFormula
    };
    Q_ENUM(ObjectType)

    enum BindType : int {
        BindTypeNone,
        BindTypeMaster,
        BindTypeStatic,
        BindTypeIndirectReal,
        BindTypeIndirectVirtual,
        BindTypeSingularPluralPos,
        BindTypeSingularPluralIndex,
        BindTypeAdjacentSibling,
        BindTypeMasterExt
    };
    Q_ENUM(BindType)

    enum IndexType : int {
        IndexTypeSingleKey,
        IndexTypeWords,
        IndexTypeMultiKey,
        IndexTypeAcceptRepeat,
        IndexTypeWordParts
    };
    Q_ENUM(IndexType)

    explicit ZCInfoTableObjectForScript(const ZCMapObjeto* tabla);
    /// The view that shows nothing, given to scripts where there is no table.
    static ZCInfoTableObjectForScript* Nulo();
    /// That of the table, or the one that shows nothing for null.
    static ZCInfoTableObjectForScript* De(const ZCMapObjeto*);

public slots:
    QString id() const;
    QString idRef() const;
    QString name() const;
    QString singleName() const;
    /// For a language and a country by their QLocale numbers.
    QString name(int nLenguaje, int nPais = 0) const;
    QString singleName(int nLenguaje, int nPais = 0) const;
    int type() const;
    bool isInMemory() const;
    int registerLength() const;
    QString comments() const;
    int findField(const QString& szIDPrimarioCampo) const;
    int findIndex(const QString& szIDPrimarioIndice) const;
    /// Unlike the two above it tells capitals from small letters.
    int findPlural(const QString& szIDPrimarioHist) const;
    int fieldCount() const;
    QString fieldId(int nCampo) const;
    QString fieldName(const QString& szIDPrimarioCampo) const;
    QString fieldName(const QString& szIDPrimarioCampo, int nLenguaje, int nPais = 0) const;
    QString fieldName(int nCampo) const;
    QString fieldName(int nCampo, int nLenguaje, int nPais = 0) const;
    QString fieldName(void*) const { return {}; } ///< a script's null
    QString fieldComments(const QString& szIDPrimarioCampo) const;
    QString fieldComments(int nCampo) const;
    QString fieldComments(void*) const { return {}; }
    int fieldType(int nCampo) const;
    /// -1 for a field that holds no object.
    int fieldObjectType(int nCampo) const;
    int fieldBufferLen(int nCampo) const;
    int fieldDecimals(int nCampo) const;
    bool fieldIsSigned(int nCampo) const;
    double fieldMinimumValue(int nCampo) const;
    double fieldMaximumValue(int nCampo) const;
    int fieldBindType(int nCampo) const;
    /// The full reference, as that of a plural link's table.
    QString fieldBoundedTableId(int nCampo) const;
    ZCInfoTableObjectForScript* fieldBoundedTableInfo(int nCampo) const;
    QString fieldParentFieldId(int nCampo) const;
    int fieldParentFieldNumber(int nCampo) const;
    int indexCount() const;
    QString indexId(int nIndex) const;
    QString indexName(int nIndex) const;
    int indexType(int nIndex) const;
    int pluralCount() const;
    QString pluralId(int nPlural) const;
    QString pluralName(int nPlural) const;
    QString pluralBoundedTableId(int nPlural) const;
    ZCInfoTableObjectForScript* pluralBoundedTableInfo(int nPlural) const;
    QString pluralBoundedIndexId(int nPlural) const;
    ZCInfoObjectForScript* pluralBoundedIndexInfo(int nPlural) const;

private:
    const ZCMapObjeto* Sub(EMITipoMapObjeto kind, int i) const;
    const ZCMapObjeto* Campo(const QString& id) const;
    const ZCMapObjeto* Tabla(const ZCIdentificadorRef&) const;

    const ZCMapObjeto* m_tabla;
};

/// Gives an engine the global `ZTableInfo`, with the enumerations.
void registerZTableInfoClass(QScriptEngine*);
