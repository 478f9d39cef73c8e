#pragma once

#include <QByteArray>
#include <QDateTime>
#include <QList>
#include <QMap>
#include <QObject>
#include <QPair>

#include <memory>
#include <mutex>

class QScriptEngine;
class ZCInfoObjectForScript;
class ZCInfoTableObjectForScript;
class ZCMapCaja;
class ZCMapObjeto;

/// What scripts see of a box, as "ZProjectInfo". The box makes its view on first use and deletes it
/// (ZCMapCaja::GetProjectInfo). A script can also make an empty view and load a box into it, which the view then owns.
/// Several threads may ask one view at once.
class ZCInfoProjectForScript : public QObject
{
    Q_OBJECT
public:
    enum ProjectType : int { TypeDat, TypeApp };
    Q_ENUM(ProjectType)

    explicit ZCInfoProjectForScript(const ZCMapCaja* caja);
    ~ZCInfoProjectForScript() override;
    /// The view that shows nothing, given to scripts where there is no box.
    static ZCInfoProjectForScript* Nulo();
    /// That of the box, or the one that shows nothing for null.
    static ZCInfoProjectForScript* De(const ZCMapCaja*);

public slots:
    /// False for an empty view that a script has made.
    bool isNull() const;
    QString id() const;
    QString alias() const;
    QString name() const;
    int type() const;
    QString version() const;
    QDateTime saved() const;
    quint32 history() const;
    int tableCount() const;
    ZCInfoTableObjectForScript* tableInfo(int nIndex) const;
    ZCInfoTableObjectForScript* tableInfo(const QString& szIdPrimario) const;
    ZCInfoTableObjectForScript* tableInfo(void*) const { return tableInfo(QString()); } ///< a script's null
    // With "all": those of the boxes that this one inherits too.
    int allTableCount() const;
    ZCInfoTableObjectForScript* allTableInfo(int nIndex) const;
    int objectCount(int nObjectType) const;
    ZCInfoObjectForScript* objectInfo(int nObjectType, const QString& szIdPrimarioObject) const;
    ZCInfoObjectForScript* objectInfo(int nObjectType, int nIndexObject) const;
    ZCInfoObjectForScript* objectInfo(int nObjectType, void*) const { return objectInfo(nObjectType, QString()); }
    int allObjectCount(int nObjectType) const;
    ZCInfoObjectForScript* allObjectInfo(int nObjectType, int nIndexObject) const;
    int legacyProjectCount() const;
    ZCInfoProjectForScript* legacyProjectInfo(int nIndex) const;
    void setHistory(int nHistory);
    /// Fills an empty view from a box file; false for a view that has a box and for damaged data.
    bool loadFromData(const QByteArray& baBuffer, int nProjectType);
    QByteArray saveToData() const;

private:
    const ZCMapObjeto* Objeto(int kind, int i) const;
    /// The objects of a kind by position, with `heredados` those of all boxes that this one sees.
    QList<const ZCMapObjeto*> Objetos(int kind, bool heredados) const;

    const ZCMapCaja* m_caja;
    std::unique_ptr<ZCMapCaja> m_propia; ///< read by loadFromData

    mutable std::mutex m_mutex; ///< guards what follows
    mutable QMap<QPair<int, bool>, QList<const ZCMapObjeto*>> m_listas;
    mutable quint64 m_version = 0; ///< of the objects when the lists were made
};

/// Gives an engine the global `ZProjectInfo`, with the enumerations and the constructor of an empty view.
void registerZProjectInfoClass(QScriptEngine*);
