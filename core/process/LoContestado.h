#pragma once

#include "core/records/ZCRegistro.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QMap>
#include <QVariant>
#include <QVector>

#include <optional>
#include <vector>

class ZCFicha;
class ZCMapObjeto;
class ZCProcesador;

/// What people have filled in when a run has asked them. Somebody else may have a record that it needs: when they have
/// it tried again, they find their answers where they have given them. One lives around all attempts of a run; those
/// that it calls remember with it.
class LoContestado
{
public:
    LoContestado();
    ~LoContestado();
    LoContestado(const LoContestado&) = delete;
    LoContestado& operator=(const LoContestado&) = delete;

    /// Another attempt begins.
    void Empieza();

    // The processor is that of the line which asks.
    /// Nothing for who has left the question as it came: the next one of a loop has its own answer.
    static void Anota(ZCProcesador&, const std::optional<ZCDato>&);
    /// Gives back what was answered to the line in the attempt before; nothing without an answer.
    static void Toma(ZCProcesador&, ZCDato&);

    /// What somebody has chosen for his job, as its copies, when the run has asked for this printer: it holds for all
    /// that is printed there until the outermost run ends. Null outside of runs.
    static QVariantList* ParaImprimir(const ZCIdentificadorRef& impresora);

    /// Lives while a form is shown for a record, which has from the start what was changed in the form before, over
    /// what it holds now.
    class EnFormulario
    {
    public:
        EnFormulario(ZCProcesador&, ZCFicha&);
        /// Remembers what has been changed, also when the run ends here.
        ~EnFormulario();
        EnFormulario(const EnFormulario&) = delete;
        EnFormulario& operator=(const EnFormulario&) = delete;

        /// It has been cancelled.
        void Olvida() { m_vale = false; }

    private:
        ZCProcesador& m_quien;
        ZCFicha& m_ficha;
        const ZCRegistro m_antes;
        bool m_vale = true;
    };

private:
    struct Respuesta
    {
        const ZCMapObjeto* linea;
        QVector<zdir> fichas; ///< on which it works, from the inside out: those of the walks around it
        std::optional<ZCDato> dato;
        std::optional<ZCRegistro> ficha; ///< with what it held before the form as its old contents
        bool deAntes = false;
        bool tomada = false;
    };
    static void Anota(ZCProcesador&, const std::optional<ZCDato>&, const std::optional<ZCRegistro>&);
    /// `tabla`: that of the record; null for a value.
    static const Respuesta* Busca(ZCProcesador&, const ZCMapObjeto* tabla);
    static thread_local LoContestado* enMarcha;

    LoContestado* const m_fuera;
    std::vector<Respuesta> m_propias; ///< of the outermost run
    std::vector<Respuesta>& m_respuestas;
    const std::size_t m_desde; ///< where its own begin
    QMap<ZCIdentificadorRef, QVariantList> m_paraImprimir;
};
