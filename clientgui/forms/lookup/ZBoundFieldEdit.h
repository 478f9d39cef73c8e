#pragma once

#include "clientgui/forms/lookup/ZEditorMaestro.h"

#include <memory>

class ZCRegistro;
class ZRegister;

/// The editor of a link field: it shows a field of the linked record, or its code, and finds others by it. It works on
/// a copy of the record; its owner takes over what was chosen.
class ZBoundFieldEdit : public ZEditorMaestro
{
    Q_OBJECT
public:
    enum EModoValidar { NoValidar = 0, PermiteVacio = 1, NoPermiteVacio = 2 };

    explicit ZBoundFieldEdit(QWidget* padre);
    ~ZBoundFieldEdit() override;

    /// For a control, a column or a field.
    void Init(const ZCMapObjeto* objeto, ZCProcesador*);
    void SetFicha(ZCFicha*);
    /// People have chosen elsewhere what that record links to: it counts as chosen here.
    void Elige(ZCFicha& con);
    bool TieneFicha() const { return m_ficha != nullptr; }
    /// Gives the record the link that was chosen.
    void GetFichaMaestro(ZCFicha*);
    /// The value of the link.
    ZCDato GetDatoCampoFicha() const;
    /// Those to the parents of a sub-master, below which its record is looked for.
    QStringList GetPadresDelEnlace() const;
    static QStringList PadresDelEnlace(const ZCRegistro&, int enlace);
    /// Those that a record names beside a link, which stands in a control, a column or a field.
    static Padres PadresElegidos(ZCFicha&, int enlace, const ZCMapObjeto* objeto);
    void SetModoValidar(int modo) { m_modo = modo < 0 || modo > NoPermiteVacio ? NoValidar : EModoValidar(modo); }
    /// Empty where it may be, or found.
    bool IsValid() const;

public slots:
    bool getMasterRegister(ZRegister* pRegister);
    bool setMasterRegister(ZRegister* pRegister);

protected:
    ZCClientFicha* GetMaestro() override;
    ZCFicha* GetFila() override;
    void Elegido() override;
    QString GetTextoElegido() override;
    bool BuscaTexto(const QString& texto, bool comienzo) override;
    bool Avanza(int pasos) override;
    Padres GetPadres() override;
    void Vacia() override;
    bool DebeCorregirse() const override { return !IsValid(); }
    void focusOutEvent(QFocusEvent*) override;

private:
    int PosicionEnlace() const;
    /// Of a static table, the place of the chosen item; -1 for none.
    int PosicionItem() const;
    void EligeItem(int i);

    ZCIdentificadorPrimario m_enlace;
    const ZCMapObjeto* m_estatica = nullptr; ///< when the link leads to a static table
    std::unique_ptr<ZCClientFicha> m_ficha;
    EModoValidar m_modo = NoValidar;
};
