#pragma once

#include "clientgui/runner/LectorDeCeldas.h"
#include "clientgui/session/records/ContenidoResuelto.h"

class ZCProcesadorListaClient;

/// What the items of a list show, by formulas over their records: texts and pictures. It answers from the caches, with
/// "..." for what is on its way, and tells when that has come.
class ContenidoDeFichas : public QObject
{
    Q_OBJECT
public:
    /// `valores`: the bare value of each formula as a text, and nothing for what is on its way.
    explicit ContenidoDeFichas(QObject* padre, bool valores = false);

    /// Long texts, of which items show the beginning otherwise.
    void SetTextosEnteros() { m_enteros = true; }
    /// How large pictures are shown, in pixels.
    void SetLado(int lado) { m_lector.SetLado(lado); }
    void Init(ZCProcesadorListaClient*, const QVector<ZCFormula>&);
    /// The list is another one, or its records have changed.
    void Recarga();
    /// Of the record at a position of the list: a text, or a QImage, which is null for an empty or unread picture.
    QVariant Get(int posicion, int formula);
    /// Whether all formulas of a record can be computed without waiting; asks for what is missing.
    bool TieneFicha(int posicion);

signals:
    /// These positions can be painted.
    void leidas(int nFirst, int nLast);

private:
    QVariant Lee(const ContenidoResuelto&);
    QVariant EnCamino() const;

    const bool m_valores;
    bool m_enteros = false;
    ZCProcesadorListaClient* m_procesador = nullptr;
    LectorDeCeldas m_lector;
    QVector<ContenidoResuelto> m_contenidos;
    QHash<QPair<zdir, int>, QVariant> m_aparte; ///< what only the server knew
};
