#pragma once

#include <QDateTime>
#include <QList>
#include <QString>
#include <QStringList>

#include <functional>
#include <memory>

class QLockFile;
class ZCMapCaja;
class ZCSitio;

/// Writes the box as it is here beside the solution's local files, when it cannot take the place of the stored one.
/// Only its owner can read the file.
bool GuardaAparte(const ZCMapCaja& caja, QString& ruta);
/// The same with the stream of a box that a server has, before another one replaces it there. Solutions of one name
/// share a folder, so the file says which server it was.
bool GuardaAparte(const ZCSitio&, const QString& idCaja, const QByteArray& datos, QString& ruta);
/// The files that were put aside of a box, the latest first; not those that a running program keeps.
QStringList GetApartadas(const ZCSitio&, const QString& idCaja);
/// When one of them was put aside, and from which server; that is empty for what nobody had saved.
QDateTime GetMomentoAparte(const QString& ruta);
QString GetServidorAparte(const QString& ruta);

/// What nobody has saved yet of a box, on this computer's disk for when the program dies. While a program keeps such a
/// file a lock lies beside it, which names the server, since all solutions of one name share a folder. For
/// everybody else it is a version put aside as soon as that program has gone.
class CopiaViva
{
public:
    CopiaViva();
    ~CopiaViva();
    CopiaViva(CopiaViva&&) noexcept;
    CopiaViva& operator=(CopiaViva&&) noexcept;

    /// In the place of what was written before, which stays when this fails.
    bool Guarda(const ZCMapCaja&);
    void Borra();
    /// Leaves the file to the versions put aside.
    void Suelta();
    const QString& GetRuta() const { return m_ruta; }
    QDateTime GetMomento() const;
    QString GetIdCaja() const;

    /// Those that programs which died have left behind of some boxes, the latest first. They are then ours.
    static QList<std::shared_ptr<CopiaViva>> Huerfanas(const ZCSitio&, const std::function<bool(const QString&)>& id);
    /// Whether there are any of one box. Asks only, and leaves them to whoever wants them.
    static bool HayHuerfanas(const ZCSitio&, const QString& idCaja);
    /// Whether a running program keeps the file.
    static bool EsViva(const QString& ruta);

private:
    QString m_ruta;
    std::unique_ptr<QLockFile> m_cierre;
};
