#pragma once

#include "core/protocol/ZCSitio.h"

#include <QByteArray>
#include <QList>
#include <QPair>
#include <QString>
#include <QStringList>

#include <memory>
#include <vector>

class ZCMapCaja;
class ZCProgressModalDialog;

// What a development session asks of its server: solutions and their boxes. The box store makes these calls and tells
// the user how they ended. They answer a code of the protocol: 0 done, 31 no link, which the connection has told, 1 a
// link that was lost, 2 a file of this computer that could not be read or written, anything else the server's refusal.
//
// A solution goes by its name, a box by its identifier. Boxes are their uncompressed streams. What only reads, and
// taking the edit lock, is repeated once after a lost link.

// Solutions. `guardado` receives what the server has stored, and may be the same object.
unsigned short RemotoDevSitiosCrear(const QString& servidor, const QString& enganche, const ZCSitio& sitio,
                                    ZCSitio& guardado);
/// Appends those that the user may see. The caller owns them.
unsigned short RemotoDevSitiosCargar(const QString& servidor, const QString& enganche, QList<ZCSitio*>&);
unsigned short RemotoDevSitioMod(const QString& servidor, const QString& enganche, const ZCSitio& sitio,
                                 ZCSitio& guardado);
unsigned short RemotoDevSitioDel(const QString& servidor, const QString& enganche, const QString& sitio);

/// The boxes of a solution. Each is a header with its lock: set while anybody holds it, and nobody named for this
/// session.
unsigned short RemotoDevSitioLoadDir(const QString& servidor, const QString& enganche, const QString& sitio,
                                     bool& puedeCrearCajas, std::vector<std::unique_ptr<ZCMapCaja>>& cajas);

// Boxes. Data and application boxes have commands of their own; the identifier tells which.
unsigned short RemotoDevCajaAbrir(const QString& servidor, const QString& enganche, const QString& sitio,
                                  const QString& caja, QByteArray& datos, ZCProgressModalDialog* = nullptr);
/// Takes the edit lock. `build` is that of the box here, 0 for none; `datos` is empty when that is current.
unsigned short RemotoDevCajaLockAbrir(const QString& servidor, const QString& enganche, const QString& sitio,
                                      const QString& caja, unsigned int build, QByteArray& datos,
                                      ZCProgressModalDialog* = nullptr);
unsigned short RemotoDevCajaUnlock(const QString& servidor, const QString& enganche, const QString& caja);
/// After a lost link only the directory of the solution can tell whether the box has arrived.
unsigned short RemotoDevCajaGuardar(const QString& servidor, const QString& enganche, const QString& sitio,
                                    const QString& caja, bool desbloquear, const QByteArray& datos);
unsigned short RemotoDevCajaDel(const QString& servidor, const QString& enganche, const QString& sitio,
                                const QString& caja);

/// Keeps the session alive. A timer calls it, so nobody is told when there is no link.
unsigned short RemotoDevRefresh(const QString& servidor, const QString& enganche);
/// And tells who holds each of the boxes ("" for this session or nobody) and their builds. The server may think for
/// `segundos`.
unsigned short RemotoDevRefresh(const QString& servidor, const QString& enganche, const QStringList& cajas,
                                QStringList& bloqueadores, QList<unsigned int>& builds, int segundos = 120);

// Attached files
unsigned short RemotoDevSitioAdjuntarFile(const QString& servidor, const QString& enganche, const QString& sitio,
                                          const QString& nombre, const QString& local);
/// A local file that is there is replaced when the whole new one has arrived.
unsigned short RemotoDevLoadFicheroAdjunto(const QString& servidor, const QString& enganche, const QString& sitio,
                                           const QString& nombre, const QString& local);

/// A whole solution on its way from one server to another.
struct SitioImportado
{
    ZCSitio sitio;
    QList<QPair<QString, QByteArray>> cajas; ///< identifier and compressed stream
    QStringList ficheros;                    ///< names of the attached files, which lie in a folder of this computer
};
/// Asks the source. The files go into the folder, which must exist.
unsigned short RemotoDevSitioImportarPaso1(const QString& servidor, const QString& enganche, const QString& sitio,
                                           const QString& carpeta, SitioImportado&);
/// Gives it to the target under the name that `importado.sitio` has now.
unsigned short RemotoDevSitioImportarPaso2(const QString& servidor, const QString& enganche, const QString& carpeta,
                                           const SitioImportado& importado, ZCSitio& guardado);
