#pragma once

#include "core/protocol/ZTarea.h"
#include "core/protocol/ZTareaRealizada.h"
#include "server/AlmacenPorCodigo.h"

#include <QSet>

class ZCServidor;

/// Runs the scheduled tasks of the server at their times, and notes each run. What was due while the server was not
/// there, or did not come to its end, is done when it is there again; two runs of one task never meet. Any thread.
///
/// Of a task, the first number is the account for which it runs, and the server's number tells how often it has run.
/// That account hears of a failure, once a day for each task; and so of busy records and of what an import always
/// loses.
class ZCProgramador
{
public:
    explicit ZCProgramador(ZCServidor& servidor) : m_servidor(servidor) {}

    /// Starts what is due.
    void Mira();
    /// Its former runs do not count any more.
    void Olvida(quint32 tarea);

private:
    void Ejecuta(const ZTarea&);
    void PlaneaDeNuevo(const ZTarea&, const QDateTime& ahora);
    /// Tells a failure, by its reason or else by its code, and plans the next run.
    void Termina(const ZTarea&, ZTarea::EUltimaVez como, const QString& motivo, qint16 error);
    // What has come of it, as a code of the protocol
    /// `entera`: nothing has been left out or lost on the way.
    quint16 EjecutaProceso(const ZTarea&, const ZTareaRealizada&, QString& motivo, bool& entera);
    quint16 HazCopia(const ZTarea&, const ZTareaRealizada&, QString& motivo);
    /// By the time at which it was due.
    static void Anota(ZCConexion&, const ZTarea&, const ZTareaRealizada&);
    /// What the run that is due has left before the server ended.
    ZTarea::EUltimaVez GetHecho(const ZTarea&, ZTareaRealizada&) const;

    ZCServidor& m_servidor;
    std::mutex m_mutex;
    QSet<quint32> m_enMarcha;
    QHash<quint32, QPair<QDate, QString>> m_perdidasDichas; ///< by task, when it was last told
    QHash<quint32, QDate> m_ocupadasDichas;                 ///< the same of a record that somebody had open
};
