#pragma once

#include <QDateTime>
#include <QObject>

class QScriptEngine;
class ZCSitio;

/// What scripts see of a solution, as "ZSolutionInfo". The solution makes its view on first use and deletes it
/// (ZCSitio::GetSolutionInfo).
class ZCInfoSolutionForScript : public QObject
{
    Q_OBJECT
public:
    explicit ZCInfoSolutionForScript(const ZCSitio* sitio);
    /// The view that shows nothing, given to scripts where there is no solution.
    static ZCInfoSolutionForScript* Nulo();

public slots:
    /// False for an empty view that a script has made.
    bool isNull() const;
    QString name() const;
    QString version() const;
    quint8 style() const;
    bool isLocal() const;
    bool isShared() const;
    QString descriptionShared() const;
    bool isImported() const;
    QString descriptionImported() const;
    QString server() const;
    QString pathLocal() const;
    QString fullName() const;
    QString zrl() const;
    quint32 buildNumber() const;
    QDateTime buildDateTime() const;
    QString serverImported() const;
    bool isLoaded() const;
    bool isVisible() const;
    bool isAbleToCreateProjects() const;

private:
    const ZCSitio* m_sitio;
};

/// Gives an engine the global `ZSolutionInfo`, with the constructor of an empty view.
void registerZSolutionInfoClass(QScriptEngine*);
