#pragma once

#include "core/protocol/LlamadaZatp.h"
#include "core/records/ZCTabladir.h"

#include <QList>
#include <QString>
#include <QStringList>

#include <functional>

class ZCBuffer;
class ZCIdentificadorPrimario;
class ZCRegFileInfo;
class ZCRegistro;

// The records of a data session's tables on its server. Codes, and what is repeated, as in RemotoRunSesion.h: reads and
// locks are, nothing is ever added, modified or deleted twice.
//
// The table is that of the record. Where a record is read, its number says which; it is filled when the answer is 0.

unsigned short RemotoRunFichaLee(const QString& servidor, const QString& enganche, ZCRegistro&);
/// Who keeps it locked; empty for nobody.
unsigned short RemotoRunFichaDeQuien(const QString& servidor, const QString& enganche, const ZCRegistro&,
                                     QString& quien);
/// Reads the records of a list, each into `registro`, and calls `leida` for it; after a lost link it may be called for
/// the same ones again. Those that do not exist are left out.
unsigned short RemotoRunFichaMultiLee(const QString& servidor, const QString& enganche, const ZCTabladir& lista,
                                      ZCRegistro& registro, const std::function<void()>& leida);
/// The same in two steps: the request goes out when the object is made, and the server works on it until somebody reads
/// the answer. On one thread.
class FichasPedidas
{
public:
    FichasPedidas(const QString& servidor, const QString& enganche, const ZCIdentificadorPrimario& tabla,
                  const ZCTabladir& lista);
    /// Once.
    unsigned short Lee(ZCRegistro& registro, const std::function<void()>& leida);

private:
    const ZCTabladir m_lista;
    LlamadaZatp m_llamada;
};
unsigned short RemotoRunFichaBloqueaLee(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                        ZCRegistro&);
/// The record comes back as it is stored, with its number.
unsigned short RemotoRunFichaAlta(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                  ZCRegistro&);
/// `actualizaMaestros`: what the record had added to its masters is taken back.
unsigned short RemotoRunFichaBaja(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                  const ZCRegistro&, bool actualizaMaestros = true);
/// The record comes back as it is stored, if the server sends it.
unsigned short RemotoRunFichaModificacion(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                          ZCRegistro&);
/// Without a lock: what has changed since the record was read (its old buffer) is merged, or refused.
unsigned short RemotoRunFichaModificacionNoSegura(const QString& servidor, const QString& enganche, ZCRegistro&);
/// The unique-key indexes that hold the record's key already.
unsigned short RemotoRunExisteEnIndicesClaveUnica(const QString& servidor, const QString& enganche, const ZCRegistro&,
                                                  QList<ZCIdentificadorPrimario>& indices);

// Contents of object fields, by the keys that the records hold
unsigned short RemotoRunContGetObjeto(const QString& servidor, const QString& enganche,
                                      const ZCIdentificadorPrimario& tabla, const QString& clave, ZCBuffer& contenido);
/// Calls `leido` for each that the server has; after a lost link perhaps again.
unsigned short RemotoRunContMultiGetObjeto(const QString& servidor, const QString& enganche,
                                           const ZCIdentificadorPrimario& tabla, const QStringList& claves,
                                           const std::function<void(const QString& clave, const ZCBuffer&)>& leido);

// Tables. A regeneration sends its progress with a text that tells the phase; who stops listening does not stop the
// server. One that lost its link on the way answers 1 even if the server then did it at the second request.
unsigned short RemotoRunUtilGetInfoTabla(const QString& servidor, const QString& enganche,
                                         const ZCIdentificadorPrimario& tabla, ZCRegFileInfo&);
unsigned short RemotoRunUtilRegenIndicesTabla(const QString& servidor, const QString& enganche,
                                              const ZCIdentificadorPrimario& tabla,
                                              const LlamadaZatp::Progreso& progreso = {});
unsigned short RemotoRunUtilRegenAreaDatosTabla(const QString& servidor, const QString& enganche,
                                                const ZCIdentificadorPrimario& tabla,
                                                const LlamadaZatp::Progreso& progreso = {});
unsigned short RemotoRunUtilRegenIndiceComplejo(const QString& servidor, const QString& enganche,
                                                const ZCIdentificadorPrimario& indice,
                                                const LlamadaZatp::Progreso& progreso = {});
